// The library of the network TapsellPlus, by way of our own Java class on the phone.
#pragma once

#include <functional>
#include <string>

#include "engine/outside/Java.h"

namespace Olvex::Advertisement {

// A panel in the menu that looks like a part of it.
struct TapsellPlusNativeBannerAd {
    std::string title;
    std::string description;
    std::string callToActionText;
    // Addresses of files on the phone; empty: there is none.
    std::string landscapeBannerImage;
    std::string iconImage;
};

// Off the phone every request gets its error.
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
    static void ClickNativeBannerAd(const std::string& responseId); // on any of its views: the network opens its page
};

} // namespace Olvex::Advertisement
