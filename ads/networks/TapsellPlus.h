// The advertising network TapsellPlus, called through this game's own Java class on the phone.
#pragma once

#include <functional>
#include <string>

#include "engine/outside/Java.h"

namespace Olvex::Advertisement {

// A native banner: an ad whose texts and pictures the game shows in a panel of its own menu.
struct TapsellPlusNativeBannerAd {
    std::string title;
    std::string description;
    std::string callToActionText;
    // Paths of files on the phone; empty if there is none.
    std::string landscapeBannerImage;
    std::string iconImage;
};

// On other devices than phones every request is answered with an error.
class TapsellPlus {
public:
    struct AdModel {
        std::string responseId;
        std::string zoneId;
    };
    using AdHandler = std::function<void(const AdModel&)>;
    using TextHandler = std::function<void(const std::string&)>;

    static void Initialize(const std::string& appKey, TextHandler succeeded /* the network's name */,
                           TextHandler failed);
    static void SetGdprConsent(bool consent);

    static void RequestRewardedVideoAd(const std::string& zoneId, AdHandler answered, TextHandler failed);
    static void ShowRewardedVideoAd(const std::string& responseId, AdHandler opened, AdHandler rewarded,
                                    AdHandler closed, TextHandler failed);

    static void RequestNativeBannerAd(const std::string& zoneId, AdHandler answered, TextHandler failed);
    static void ShowNativeBannerAd(const std::string& responseId,
                                   std::function<void(const TapsellPlusNativeBannerAd&)> opened, TextHandler failed);
    static void ClickNativeBannerAd(const std::string& responseId); // for a click anywhere on the banner
};

} // namespace Olvex::Advertisement
