// The menu's banner with the ads of one network, in the two versions of its library.
#pragma once

#include "ads/networks/TapsellPlus.h"
#include "game/menus/banners/MenuBanner.h"

namespace Olvex::Game {

class MyTapsellPlusNativeAd : public MenuBanner {
public:
    void Click() override;

    void Started() override;

private:
    using Ad = Advertisement::TapsellPlusNativeBannerAd;

    bool hasNetworkAd() const override { return !responseId_.empty(); }
    void DropNetworkAd() override;
    void RequestAd() override;
    void AdLoaded(const Advertisement::TapsellPlus::AdModel& ad);
    void AdOpened(const Ad& ad);

    std::string responseId_; // of the ad that the network has promised
    Engine::Transient<Advertisement::ShownPicture> bannerPicture_, iconPicture_;
};

// The earlier version gives the pictures themselves. It asks for no ads any more, so it shows the makers' own.
class TapsellNativeAd : public MenuBanner {
public:
    struct Ad {
        std::string title, description, callToActionText;
        Engine::Ref<Engine::Texture> landscapeBannerImage, iconImage; // the banner unloads them
    };

    void AdLoaded(const Ad& ad);

private:
    bool hasNetworkAd() const override { return hasAd_; }
    void DropNetworkAd() override;

    bool hasAd_ = false;
    Engine::Transient<Advertisement::ShownPicture> bannerPicture_, iconPicture_;
};

} // namespace Olvex::Game
