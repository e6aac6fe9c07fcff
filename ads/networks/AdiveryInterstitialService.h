// The adapter for rewarded videos of Adivery.
#pragma once

#include "ads/networks/ZonedService.h"

namespace Olvex::Advertisement {

// OnLoaded compares placementId with that of the active zone to tell whether the loaded ad can be
// used.
struct AdiveryZone {
    std::string name;
    std::string placementId;
};

class AdiveryInterstitialService : public ZonedService<AdiveryZone> {
public:
    explicit AdiveryInterstitialService(int priority);
    ~AdiveryInterstitialService() override;
    static AdiveryInterstitialService* instance() { return instance_; } // the last one created, or none

    std::string name() const override { return "adivery"; }
    // Asks about the active zone alone; without one the answer is false.
    bool isVideoAvailable() const override;
    void Initialize() override;
    void Show() override;

private:
    void Request(const AdiveryZone& zone) override;
    void OnLoaded(const std::string& placementId);
    void OnError(const std::string& placementId, const std::string& reason);

    // The library's callbacks find the current adapter through this. A destructor clears it only
    // if it still points to its own object, so a newer adapter stays reachable.
    static inline AdiveryInterstitialService* instance_ = nullptr;
};

} // namespace Olvex::Advertisement
