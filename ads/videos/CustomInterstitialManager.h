// Downloads, chooses and shows the developers' own video adverts.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "ads/ListManager.h"
#include "ads/videos/CustomInterstitialData.h"
#include "framework/core/Singleton.h"

namespace Olvex::Advertisement {

class CustomInterstitialBannerView;

// A video can only be shown once its files are downloaded. If it was watched to its end, this is counted on the device
// and reported to the developers' server.
class CustomInterstitialManager : public ListManager, public Framework::Singleton<CustomInterstitialManager> {
public:
    using InterstitialVideo = CustomInterstitialData::InterstitialVideo;
    using Callback = std::function<void(bool)>;

    Engine::Ref<CustomInterstitialBannerView> bannerView; // must be set
    std::string postUrl;                                  // where watched videos are reported

    // ---- The next video ----

    std::shared_ptr<InterstitialVideo> SelectVideoToShow() const; // none if no video fits at present
    bool IsVideoReadyToShow() const;                              // whether its files are downloaded
    bool IsAnyVideoAvailable() const { return SelectVideoToShow() != nullptr; }
    bool LoadVideo(); // starts the download of its files; false if there is no video
    void WaitForLoadVideo(float maxDuration, Callback ready);

    // Calls `watched` with true when the card after the video is closed. With false at once if another video is
    // running, or if this one wasn't watched to its end.
    void ShowVideo(Callback watched);

    const CustomInterstitialData& data() const { return data_; }
    static std::string customInterstitialListFilePath();

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual std::string security() const = 0; // the key that signs the reports

    const char* listName() const override { return "custom interstitial"; }
    void Take(const std::string& text) override;
    float firstLoadAfter() const override { return 3; }

private:
    std::shared_ptr<InterstitialVideo> FindVideo(int32_t id) const;
    void CorrectViewTimes();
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
    Framework::TimeWatch retryPost_; // no report is sent while this runs
};

} // namespace Olvex::Advertisement
