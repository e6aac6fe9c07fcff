// News from the makers.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ads/LinkType.h"
#include "framework/io/DateTime.h"
#include "framework/text/Language.h"

namespace Olvex::Advertisement {

using Framework::IO::RecordTable;
using Framework::IO::Saved;
using Framework::IO::SavedRecord;

struct NotificationData : SavedRecord<NotificationData> {
    struct Notification : SavedRecord<Notification> {
        Saved<int32_t> id;
        Saved<std::string> appId; // for which app it is
        Saved<Framework::Language> language;
        Saved<Framework::IO::DateTime> startDate, endDate; // UTC; while it is shown

        Saved<std::string> title, text;
        Saved<int32_t> lineCount;
        Saved<std::string> imageUrl, imageName;

        Saved<std::string> link; // none: it has no button
        Saved<LinkType> linkType;
        Saved<std::string> button;

        Saved<bool> forceShow; // opens the inbox while it is unread
        Saved<bool> read;      // known on this device only

        Saved<std::vector<MarketType>> markets; // only carried along

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<Notification>>> notifications;

    void Validate(); // drops what is no note; one without a start is shown from now on, for 30 days

    static const RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
