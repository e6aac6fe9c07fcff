#include "ads/news/NotificationData.h"

#include "ads/DropMissing.h"
#include "engine/time/DeviceClock.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Advertisement {

using namespace Framework::IO;

const RecordTable& NotificationData::Notification::recordTable() {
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

void NotificationData::Validate() {
    constexpr int DaysShown = 30;
    DropMissing(notifications);
    const Engine::DateTime now = Engine::DeviceClock::utcNow();
    for (const auto& note : notifications()) {
        if (note->startDate().year() >= 1) continue;
        note->startDate = DateTime(now);
        note->endDate = DateTime(now + Engine::TimeSpan::FromDays(DaysShown));
    }
}

} // namespace Olvex::Advertisement
