// The maker's own video adverts, as one network among the others.
#pragma once

#include "ads/mediation/InterstitialService.h"

namespace Olvex::Advertisement {

// They have no zones, and count against no limit.
class CustomInterstitialService : public InterstitialService {
public:
    using InterstitialService::InterstitialService;

    std::string name() const override { return "custom"; }
    bool isVideoAvailable() const override;
    bool dailyLimited() const override { return false; }

    void Initialize() override; // throws InvalidOperation without their manager
    void Load() override;
    void Show() override;

private:
    void OnWaited(bool isReady);

    bool isLoading_ = false;
};

} // namespace Olvex::Advertisement
