/*
 * Loads and shows rewarded videos for the active zone. Load in the base class calls Request, and
 * OnAnswered stores the ad that arrives together with its expiry. Show takes that ad out of the
 * zone and passes its response id to the network, whose events then reach OnRewarded and OnClosed.
 * The handlers that lead back to the adapter hold it weakly, so an answer that comes too late is
 * dropped.
 */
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
    // An adapter created later has already taken over instance_, and the end of an older one must
    // not clear it.
    if (instance_ == this) instance_ = nullptr;
}

void TapsellPlusInterstitialService::Initialize() {
    ZonedService::Initialize();
    // The flag is static and is set before the network answers, so another adapter doesn't start
    // the setup a second time.
    if (std::exchange(TapsellSettings::isInitialized, true)) return;
    TapsellPlus::Initialize(
        TapsellSettings::instance().appKey(),
        [](const std::string& network) { Engine::Log::Plain(network + " Initialized Successfully."); },
        [](const std::string& error) { Engine::Log::Plain(error); });
    TapsellPlus::SetGdprConsent(true);
}

bool TapsellPlusInterstitialService::isVideoAvailable() const {
    const TapsellPlusZone* zone = activeZone();
    // An expired ad counts as none, so the next Load requests a new one instead of reporting
    // success at once.
    return zone && zone->ad && !zone->expiry.isOver();
}

void TapsellPlusInterstitialService::Request(const TapsellPlusZone& zone) {
    const auto failed = [self = weak_from_this()](const std::string& error) {
        Engine::Log::Plain(error);
        const auto service = std::static_pointer_cast<TapsellPlusInterstitialService>(self.lock());
        // Without this reset, Load would take the failed request for a running one and never send
        // another.
        if (service) service->isRequesting_ = false; // no failure is reported: the manager's time limit ends the load
    };
    TapsellPlus::RequestRewardedVideoAd(zone.id, Bound(&TapsellPlusInterstitialService::OnAnswered), failed);
}

// The player may have gone to another zone meanwhile. The network's ads can be shown in any zone, so that one gets it.
void TapsellPlusInterstitialService::OnAnswered(const AdModel& ad) {
    isRequesting_ = false;
    // The pointer can't be null here: Load requests only with an active zone, and SetZone falls
    // back to the first one.
    activeZone()->ad = ad;
    activeZone()->expiry.Begin(AdLasts);
    OnLoadSuccess();
}

void TapsellPlusInterstitialService::Show() {
    if (!isVideoAvailable()) return;
    const std::optional<AdModel> ad = std::exchange(activeZone()->ad, {}); // each ad can be shown only once
    const auto failed = [self = weak_from_this()](const std::string& error) {
        const auto service = std::static_pointer_cast<TapsellPlusInterstitialService>(self.lock());
        if (service) service->OnShowFailed(InterstitialError::Unkown, error);
    };
    TapsellPlus::ShowRewardedVideoAd(
        ad->responseId, [](const AdModel&) {}, Bound(&TapsellPlusInterstitialService::OnRewarded),
        Bound(&TapsellPlusInterstitialService::OnClosed), failed);
}

void TapsellPlusInterstitialService::OnRewarded(const AdModel&) {
    reward_.Begin(CloseFollowsWithin);
    OnShowCompleted(true);
}

void TapsellPlusInterstitialService::OnClosed(const AdModel&) {
    // A closing 0.2 seconds after the reward falls within the 0.5 seconds and is ignored, since
    // OnRewarded has already reported the show as completed.
    if (reward_.isOver()) OnShowUncompleted();
}

} // namespace Olvex::Advertisement
