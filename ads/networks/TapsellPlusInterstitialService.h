// The adapter for rewarded videos of TapsellPlus.
#pragma once

#include <optional>

#include "ads/networks/TapsellPlus.h"
#include "ads/networks/ZonedService.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Advertisement {

struct TapsellPlusZone {
    std::string name;
    std::string id;
    std::optional<TapsellPlus::AdModel> ad = {}; // the loaded ad, if there is one
    Framework::TimeWatch expiry = {};            // runs out when the loaded ad expires
};

class TapsellPlusInterstitialService : public ZonedService<TapsellPlusZone> {
public:
    explicit TapsellPlusInterstitialService(int priority);
    ~TapsellPlusInterstitialService() override;
    static TapsellPlusInterstitialService* instance() { return instance_; } // the last one created, or none

    std::string name() const override { return "tapsell"; }
    bool isVideoAvailable() const override;
    void Initialize() override;
    void Show() override;

private:
    void Request(const TapsellPlusZone& zone) override;
    void OnAnswered(const TapsellPlus::AdModel& ad);
    void OnRewarded(const TapsellPlus::AdModel& ad);
    void OnClosed(const TapsellPlus::AdModel& ad);

    // Wraps an operation as a handler that does nothing once the adapter is gone, since the network may answer later.
    template <class... Args>
    auto Bound(void (TapsellPlusInterstitialService::*operation)(Args...)) {
        return [self = weak_from_this(), operation](Args... args) {
            const auto service = std::static_pointer_cast<TapsellPlusInterstitialService>(self.lock());
            if (service) (service.get()->*operation)(args...);
        };
    }

    static inline TapsellPlusInterstitialService* instance_ = nullptr;

    Framework::TimeWatch reward_; // runs after a reward, to ignore the report of the closing that follows
};

} // namespace Olvex::Advertisement
