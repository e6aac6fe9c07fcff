// The menu's banner with the ads of one network, for two versions of the network's library.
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

    std::string responseId_; // identifies the ad that the network has prepared
    Engine::Transient<Advertisement::ShownPicture> bannerPicture_, iconPicture_;
};

// For the older version of the library, which delivers the pictures itself. This class requests no ads, so only the
// makers' own are shown.
class TapsellNativeAd : public MenuBanner {
public:
    struct Ad {
        std::string title, description, callToActionText;
        Engine::Ref<Engine::Texture> landscapeBannerImage, iconImage; // unloaded by the banner
    };

    void AdLoaded(const Ad& ad);

private:
    bool hasNetworkAd() const override { return hasAd_; }
    void DropNetworkAd() override;

    bool hasAd_ = false;
    Engine::Transient<Advertisement::ShownPicture> bannerPicture_, iconPicture_;
};

} // namespace Olvex::Game
