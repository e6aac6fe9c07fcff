#include "ads/networks/AdiveryInterstitialService.h"

#include "ads/networks/Adivery.h"
#include "ads/networks/NetworkSettings.h"
#include "engine/base/Log.h"

namespace Olvex::Advertisement {

AdiveryInterstitialService::AdiveryInterstitialService(int priority)
    : ZonedService(priority, AdiverySettings::instance().zones()) {
    instance_ = this;
}

AdiveryInterstitialService::~AdiveryInterstitialService() {
    if (instance_ == this) instance_ = nullptr;
}

// Registers the listener only once: the library keeps it for the whole run, while adapters may be replaced.
void AdiveryInterstitialService::Initialize() {
    ZonedService::Initialize();
    if (std::exchange(AdiverySettings::isInitialized, true)) return;
    Adivery::Configure(AdiverySettings::instance().appId());
    const auto error = [](const std::string& placementId, const std::string& reason) {
        if (instance_) instance_->OnError(placementId, reason);
    };
    const auto loaded = [](const std::string& placementId) {
        if (instance_) instance_->OnLoaded(placementId);
    };
    const auto closed = [](const std::string&, bool isRewarded) {
        if (!instance_) return;
        isRewarded ? instance_->OnShowCompleted(true) : instance_->OnShowUncompleted();
    };
    Adivery::AddListener({error, loaded, closed});
}

bool AdiveryInterstitialService::isVideoAvailable() const {
    return activeZone() && Adivery::IsLoaded(activeZone()->placementId);
}

void AdiveryInterstitialService::Request(const AdiveryZone& zone) { Adivery::PrepareRewardedAd(zone.placementId); }

void AdiveryInterstitialService::Show() {
    if (isVideoAvailable()) Adivery::Show(activeZone()->placementId);
}

// The player may have gone to another zone meanwhile. The loaded ad can't be shown there, so that zone's own is
// requested.
void AdiveryInterstitialService::OnLoaded(const std::string& placementId) {
    isRequesting_ = false;
    if (activeZone() && activeZone()->placementId != placementId) return Load();
    OnLoadSuccess();
}

void AdiveryInterstitialService::OnError(const std::string& placementId, const std::string& reason) {
    isRequesting_ = false;
    OnLoadFailed(InterstitialError::Unkown, reason);
    Engine::Log::Plain("placement: " + placementId + " error: " + reason);
}

} // namespace Olvex::Advertisement
