#include "ads/networks/TapsellPlusInterstitialService.h"

#include "ads/networks/NetworkSettings.h"
#include "engine/base/Log.h"

namespace Olvex::Advertisement {

using AdModel = TapsellPlus::AdModel;

namespace {

// In seconds of game time.
constexpr float AdLasts = 1800;
constexpr float CloseFollowsWithin = 0.5f;

} // namespace

TapsellPlusInterstitialService::TapsellPlusInterstitialService(int priority)
    : ZonedService(priority, TapsellSettings::instance().zones()) {
    instance_ = this;
}

TapsellPlusInterstitialService::~TapsellPlusInterstitialService() {
    if (instance_ == this) instance_ = nullptr;
}

void TapsellPlusInterstitialService::Initialize() {
    ZonedService::Initialize();
    if (std::exchange(TapsellSettings::isInitialized, true)) return;
    TapsellPlus::Initialize(
        TapsellSettings::instance().appKey(),
        [](const std::string& network) { Engine::Log::Plain(network + " Initialized Successfully."); },
        [](const std::string& error) { Engine::Log::Plain(error); });
    TapsellPlus::SetGdprConsent(true);
}

bool TapsellPlusInterstitialService::isVideoAvailable() const {
    const TapsellPlusZone* zone = activeZone();
    return zone && zone->ad && !zone->expiry.isOver();
}

void TapsellPlusInterstitialService::Request(const TapsellPlusZone& zone) {
    const auto failed = [self = weak_from_this()](const std::string& error) {
        Engine::Log::Plain(error);
        const auto service = std::static_pointer_cast<TapsellPlusInterstitialService>(self.lock());
        if (!service) return;
        service->isRequesting_ = false; // no failure is reported: the manager's time limit ends the load
        service->activeZone()->ad.reset();
    };
    TapsellPlus::RequestRewardedVideoAd(zone.id, Bound(&TapsellPlusInterstitialService::OnAnswered), failed);
}

void TapsellPlusInterstitialService::OnAnswered(const AdModel& ad) {
    isRequesting_ = false;
    activeZone()->ad = ad;
    activeZone()->expiry.Begin(AdLasts);
    OnLoadSuccess();
}

void TapsellPlusInterstitialService::Show() {
    if (!isVideoAvailable()) return;
    const auto closed = [close = Bound(&TapsellPlusInterstitialService::OnClosed)](const AdModel&) { close(); };
    const auto failed = [self = weak_from_this()](const std::string& error) {
        const auto service = std::static_pointer_cast<TapsellPlusInterstitialService>(self.lock());
        if (!service) return;
        service->activeZone()->ad.reset(); // otherwise the same ad would be tried again and again
        service->OnShowFailed(InterstitialError::Unkown, error);
    };
    TapsellPlus::ShowRewardedVideoAd(
        activeZone()->ad->responseId, [](const AdModel&) {}, Bound(&TapsellPlusInterstitialService::OnRewarded), closed,
        failed);
}

void TapsellPlusInterstitialService::OnRewarded(const AdModel& ad) {
    reward_.Begin(CloseFollowsWithin);
    for (TapsellPlusZone& zone : zones_) {
        if (zone.id == ad.zoneId) zone.ad.reset();
    }
    OnShowCompleted(true);
}

void TapsellPlusInterstitialService::OnClosed() {
    activeZone()->ad.reset();
    if (reward_.isOver()) OnShowUncompleted();
}

} // namespace Olvex::Advertisement
