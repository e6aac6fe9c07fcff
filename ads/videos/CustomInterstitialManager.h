// Shows the maker's own video adverts.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "ads/ListManager.h"
#include "ads/videos/CustomInterstitialData.h"
#include "framework/core/Singleton.h"

namespace Olvex::Advertisement {

class CustomInterstitialBannerView;

// A video can be shown once its files are here. One that was watched to its end is counted here, and reported to the
// maker's server.
class CustomInterstitialManager : public ListManager, public Framework::Singleton<CustomInterstitialManager> {
public:
    using InterstitialVideo = CustomInterstitialData::InterstitialVideo;
    using Callback = std::function<void(bool)>;

    Engine::Ref<CustomInterstitialBannerView> bannerView; // needed
    std::string postUrl;                                  // where watched videos are reported

    // ---- The next video ----

    std::shared_ptr<InterstitialVideo> SelectVideoToShow() const; // or none
    bool IsVideoReadyToShow() const;                              // with its files
    bool IsAnyVideoAvailable() const { return SelectVideoToShow() != nullptr; }
    bool LoadVideo(); // has its files fetched; false when there is none
    void WaitForLoadVideo(float maxDuration, Callback ready);

    // False at once during another one, and after one that was not watched to its end; true when its card is closed.
    void ShowVideo(Callback watched);

    const CustomInterstitialData& data() const { return data_; }
    static std::string customInterstitialListFilePath();

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual std::string security() const = 0; // what reports are signed with

    const char* listName() const override { return "custom interstitial"; }
    void Take(const std::string& text) override;
    float firstLoadAfter() const override { return 3; }

private:
    std::shared_ptr<InterstitialVideo> FindVideo(int32_t id) const;
    bool IsEligible(const InterstitialVideo& video) const;
    void MergeInterstitials(const CustomInterstitialData& list);

    Engine::Routine Wait(float maxDuration, Callback ready);
    Engine::Routine Play(Callback watched);
    static void DropDamagedFilm(InterstitialVideo& video);
    void Success(InterstitialVideo& video);

    void PostSuccess();
    Engine::Routine Report();

    void LoadData();
    void SaveData();

    CustomInterstitialData data_;
    bool isShowingVideo_ = false;
    Framework::TimeWatch retryPost_; // none is reported while it runs
};

} // namespace Olvex::Advertisement
