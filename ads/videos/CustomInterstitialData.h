// The maker's own video adverts.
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
        Saved<std::string> name; // for people

        // ---- When it is shown ----

        Saved<bool> enable;
        Saved<Framework::Language> language;
        Saved<std::vector<std::string>> appIds;      // in which apps
        Saved<std::vector<std::string>> identifiers; // of the promoted app; not where one of them is installed
        Saved<int32_t> relateTo;                     // only with this other video; below 1: with none
        Saved<int32_t> showCount;                    // so often on a device
        Saved<int32_t> dayInterval;                  // after so many days
        Saved<int32_t> successCount;                 // known on this device only, like the next
        Saved<Framework::IO::DateTime> lastViewTime; // local time

        // ---- Its files ----

        Saved<float> duration; // seconds
        Saved<std::string> videoFileName, videoUrl;
        Saved<std::string> directory; // on the phone's public storage; it is then shown in the gallery, too
        Saved<std::string> imageFileName, imageUrl; // of the card after it

        Saved<std::string> link; // of that card
        Saved<LinkType> linkType;

        // Only carried along.
        Saved<std::string> appId;
        Saved<std::vector<MarketType>> markets;

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<InterstitialVideo>>> videos;
    Saved<std::vector<int32_t>> successVidoeIds; // watched and not reported yet, the oldest first

    void Validate(); // drops missing videos

    static const RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
