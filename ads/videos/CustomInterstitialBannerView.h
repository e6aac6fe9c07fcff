// The card after one of the maker's own video adverts, with the way to what it was about.
#pragma once

#include <functional>
#include <memory>

#include "ads/ShownPicture.h"
#include "ads/videos/CustomInterstitialData.h"
#include "ads/videos/StillGame.h"
#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
}

namespace Olvex::Advertisement {

// The game stands still while it is open.
class CustomInterstitialBannerView : public Engine::Component {
public:
    using InterstitialVideo = CustomInterstitialData::InterstitialVideo;
    using Callback = std::function<void(bool watched)>;

    Engine::Ref<Engine::Image> banner;

    // The result comes when it is closed. Banners were on before the video: then they are again.
    void Show(std::shared_ptr<InterstitialVideo> video, bool bannerEnable, Callback result);
    void Click(); // as often as the player likes
    void Close();

    void LateStep() override; // the phone's keys close it, too, once the menu below has passed over them
    void Destroyed() override { still_ = nullptr; }

protected:
    virtual bool UserPressedMenuButton();

private:
    std::shared_ptr<InterstitialVideo> interstitial_;
    Engine::Transient<std::unique_ptr<StillGame>> still_;
    Engine::Transient<ShownPicture> picture_;
    Engine::Transient<Callback> result_;
    bool bannerEnable_ = false;
};

} // namespace Olvex::Advertisement
