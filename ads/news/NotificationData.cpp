/*
 * Maps the news list and its notes to the names under which their fields are read and written, and
 * tidies a list after loading. The manager validates both the downloaded and the kept list before
 * it uses them.
 */
#include "ads/news/NotificationData.h"

#include "ads/DropMissing.h"
#include "ads/Period.h"
#include "ads/Utility.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Advertisement {

using namespace Framework::IO;

const RecordTable& NotificationData::Notification::recordTable() {
    // The table is built once, at the first call. Its names belong to the stored format: after
    // renaming one, that field is no longer found in lists already kept on the device.
    static const RecordTableOf<Notification> table({
        {"Id", &Notification::id},
        {"AppId", &Notification::appId},
        {"Markets", &Notification::markets},
        {"Title", &Notification::title},
        {"Text", &Notification::text},
        {"Link", &Notification::link},
        {"LinkType", &Notification::linkType},
        {"ImageUrl", &Notification::imageUrl},
        {"ForceShow", &Notification::forceShow},
        {"ImageName", &Notification::imageName},
        {"Read", &Notification::read},
        {"StartDate", &Notification::startDate},
        {"EndDate", &Notification::endDate},
        {"LineCount", &Notification::lineCount},
        {"Language", &Notification::language},
        {"Button", &Notification::button},
    });
    return table;
}

const RecordTable& NotificationData::recordTable() {
    static const RecordTableOf<NotificationData> table({
        {"Notifications", &NotificationData::notifications},
    });
    return table;
}

// Must run before the notes are used, since the manager follows each pointer without a check for
// null.
void NotificationData::Validate() {
    constexpr double DaysShown = 30;
    DropMissing(notifications, [](Notification& note) {
        // The name becomes part of a file path. A rejected name is emptied, and the note then goes
        // without a picture.
        if (!Utility::IsInside(note.imageName())) note.imageName = "";
        return CompletePeriod(note.startDate, note.endDate, DaysShown);
    });
}

} // namespace Olvex::Advertisement
