/*
 * Turns the events of ad networks into the load and show results that the base class
 * InterstitialService reports, and looks up the placement of a zone.
 */
#include "ads/networks/OtherServices.h"

#include "ads/networks/NetworkSettings.h"
#include "engine/base/Errors.h"

namespace Olvex::Advertisement {

void MagnetInterstitialService::OnReceived() {
    isLoading_ = false;
    OnLoadSuccess();
}

void MagnetInterstitialService::OnFailed() {
    isLoading_ = false;
    OnLoadFailed(InterstitialError::Unkown, "");
}

void AdadInterstitialService::OnLoaded() {
    isReady_ = true;
    OnLoadSuccess();
}

void AdadInterstitialService::OnFailed(int32_t, const std::string& message) {
    isLoading_ = isReady_ = false;
    OnLoadFailed(InterstitialError::Unkown, message);
}

void AdadInterstitialService::OnDisplayed() {
    // A displayed ad is used up, so isVideoAvailable turns false before the completion is
    // reported.
    isReady_ = false;
    OnShowCompleted(true);
}

void AdmobInterstitialService::Refuse() { throw Engine::NotImplemented("this network has no videos yet"); }

void VendorAdsInterstitialService::SetZone(const std::string& zoneName) {
    // A zone without a placement id empties placementId_, so the id of the previous zone doesn't
    // linger.
    placementId_ = VendorAdsSettings::instance().GetPlacementId(zoneName).value_or("");
}

} // namespace Olvex::Advertisement
