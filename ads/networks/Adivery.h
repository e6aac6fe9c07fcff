// The advertising network Adivery, called through this game's own Java class on the phone.
#pragma once

#include <functional>
#include <string>

namespace Olvex::Advertisement {

// On other devices than phones no ad is ever loaded, and each request is answered with an error.
class Adivery {
public:
    // Called for all placements (the network's name for its zones).
    struct Listener {
        std::function<void(const std::string& placementId, const std::string& reason)> error;
        std::function<void(const std::string& placementId)> rewardedAdLoaded;
        std::function<void(const std::string& placementId, bool isRewarded)> rewardedAdClosed;
    };

    static void Configure(const std::string& appId);
    static void AddListener(Listener listener); // can't be removed again

    static void PrepareRewardedAd(const std::string& placementId);
    static bool IsLoaded(const std::string& placementId);
    static void Show(const std::string& placementId);
};

} // namespace Olvex::Advertisement
