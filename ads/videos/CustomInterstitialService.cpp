/*
 * Offers the videos of CustomInterstitialManager through the interface of InterstitialService.
 * Load answers at once if the files are there or no video fits; otherwise it starts the download
 * and answers after the wait. Show needs complete files and passes on whether the video was
 * watched.
 */
#include "ads/videos/CustomInterstitialService.h"

#include "ads/videos/CustomInterstitialManager.h"
#include "engine/base/Errors.h"

namespace Olvex::Advertisement {

using Manager = CustomInterstitialManager;

namespace {

constexpr float Patience = 7; // seconds to wait for the video's files

}

void CustomInterstitialService::Initialize() {
    InterstitialService::Initialize();
    if (!Manager::instance()) {
        throw Engine::InvalidOperation("Can not find any instance of CustomInterstitialManager");
    }
}

bool CustomInterstitialService::isVideoAvailable() const {
    return Manager::instance() && Manager::instance()->IsVideoReadyToShow();
}

void CustomInterstitialService::Load() {
    if (isVideoAvailable()) return OnLoadSuccess();
    // A second call during the wait gets no answer of its own; the one from OnWaited serves both.
    if (isLoading_) return;
    Manager* manager = Manager::instance();
    if (!manager || !manager->LoadVideo()) {
        return OnLoadFailed(InterstitialError::NoAdAvailable, "no video available to load");
    }
    isLoading_ = true;
    // The manager keeps this callback and may outlive the service, so it holds only a weak
    // pointer.
    manager->WaitForLoadVideo(Patience, [self = weak_from_this()](bool isReady) {
        const auto service = std::static_pointer_cast<CustomInterstitialService>(self.lock());
        if (service) service->OnWaited(isReady);
    });
}

void CustomInterstitialService::OnWaited(bool isReady) {
    // Reset before the outcome is announced, so that a listener can call Load again from there.
    isLoading_ = false;
    if (isReady) return OnLoadSuccess();
    OnLoadFailed(InterstitialError::DownloadInProgress, "downloading process is taking long time");
}

void CustomInterstitialService::Show() {
    if (!isVideoAvailable()) {
        return OnShowFailed(InterstitialError::NoAdAvailable, "there is no valid downloaded video to show");
    }
    Manager::instance()->ShowVideo([self = weak_from_this()](bool watched) {
        const auto service = std::static_pointer_cast<CustomInterstitialService>(self.lock());
        if (!service) return;
        if (watched) {
            service->OnShowCompleted(true);
        } else {
            service->OnShowUncompleted();
        }
    });
}

} // namespace Olvex::Advertisement
