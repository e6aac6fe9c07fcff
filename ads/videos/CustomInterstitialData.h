// The list of the developers' own video adverts, as it is downloaded and stored.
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

struct CustomInterstitialData : SavedRecord<CustomInterstitialData> {
    struct InterstitialVideo : SavedRecord<InterstitialVideo> {
        Saved<int32_t> id;
        Saved<std::string> name; // only informs people who read the file

        // ---- Conditions for showing it ----

        Saved<bool> enable;
        Saved<Framework::Language> language;
        Saved<std::vector<std::string>> appIds;      // the apps that show the video
        Saved<std::vector<std::string>> identifiers; // the promoted app; hidden where one of them is installed
        Saved<int32_t> relateTo;                     // id of another video that must exist; below 1: none
        Saved<int32_t> showCount;                    // how often to show it on a device
        Saved<int32_t> dayInterval;                  // days that must pass between two shows
        Saved<int32_t> successCount;                 // shows so far; stored on this device only
        Saved<Framework::IO::DateTime> lastViewTime; // in local time; stored on this device only

        // ---- Its files ----

        Saved<float> duration; // seconds
        Saved<std::string> videoFileName, videoUrl;
        Saved<std::string> directory; // a folder in the phone's public storage, where the gallery app finds the video
        Saved<std::string> imageFileName, imageUrl; // the picture of the card after the video

        Saved<std::string> link; // opened by the card
        Saved<LinkType> linkType;

        // Not used by the game.
        Saved<std::string> appId;
        Saved<std::vector<MarketType>> markets;

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<InterstitialVideo>>> videos;
    Saved<std::vector<int32_t>> successVidoeIds; // watched but not reported yet, the oldest first

    void Validate(); // drops missing entries

    static const RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
