// The card after one of the developers' own video adverts, with a link to what was advertised.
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

// The game is paused and muted while the card is open.
class CustomInterstitialBannerView : public Engine::Component {
public:
    using InterstitialVideo = CustomInterstitialData::InterstitialVideo;
    using Callback = std::function<void(bool watched)>;

    Engine::Ref<Engine::Image> banner;

    // `result` is called when the card closes. `bannerEnable`: whether to enable banners again then.
    void Show(std::shared_ptr<InterstitialVideo> video, bool bannerEnable, Callback result);
    void Click(); // opens the link; the card stays open
    void Close();

    void LateStep() override; // closes the card at the back or menu key, after the menu below has ignored that key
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
