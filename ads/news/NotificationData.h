// The list of news that the developers publish, as it is downloaded and stored.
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
        Saved<std::string> appId; // the app that the note is for
        Saved<Framework::Language> language;
        Saved<Framework::IO::DateTime> startDate, endDate; // in UTC; the note is shown between them

        Saved<std::string> title, text;
        Saved<int32_t> lineCount;
        Saved<std::string> imageUrl, imageName;

        Saved<std::string> link; // opened by a button; empty: there is no button
        Saved<LinkType> linkType;
        Saved<std::string> button;

        Saved<bool> forceShow; // opens the inbox by itself while the note is unread
        Saved<bool> read;      // stored on this device only

        Saved<std::vector<MarketType>> markets; // not used by the game

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<Notification>>> notifications;

    void Validate(); // drops missing entries; notes without a start date are shown from now on for 30 days

    static const RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
