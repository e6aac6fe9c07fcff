// The library of the network Adivery, by way of our own Java class on the phone.
#pragma once

#include <functional>
#include <string>

namespace Olvex::Advertisement {

// Off the phone nothing is ever loaded, and each preparation gets its error.
class Adivery {
public:
    // Hears of all placements.
    struct Listener {
        std::function<void(const std::string& placementId, const std::string& reason)> error;
        std::function<void(const std::string& placementId)> rewardedAdLoaded;
        std::function<void(const std::string& placementId, bool isRewarded)> rewardedAdClosed;
    };

    static void Configure(const std::string& appId);
    static void AddListener(Listener listener); // for the rest of the run

    static void PrepareRewardedAd(const std::string& placementId);
    static bool IsLoaded(const std::string& placementId);
    static void Show(const std::string& placementId);
};

} // namespace Olvex::Advertisement
