// The adapter for the developers' own video adverts, which count as one of the networks.
#pragma once

#include "ads/mediation/InterstitialService.h"

namespace Olvex::Advertisement {

// These videos have no zones, and don't count against any limit.
class CustomInterstitialService : public InterstitialService {
public:
    using InterstitialService::InterstitialService;

    std::string name() const override { return "custom"; }
    bool isVideoAvailable() const override;
    bool dailyLimited() const override { return false; }

    void Initialize() override; // throws InvalidOperation if there is no CustomInterstitialManager
    void Load() override;
    void Show() override;

private:
    void OnWaited(bool isReady);

    bool isLoading_ = false;
};

} // namespace Olvex::Advertisement
