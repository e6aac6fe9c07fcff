// Whether banner advertisements may be shown, and where on the screen.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/Singleton.h"
#include "framework/core/plugins/Settings.h"

namespace Olvex::Advertisement {

enum class BannerHorizontalPosition : int32_t { Center, Left, Right };
enum class BannerVerticalPosition : int32_t { Bottom, Top };

struct BannerSettings : Plugins::SettingsEntry<BannerSettings, Plugins::PluginSettings> {
    std::string name() const override { return "Banner Settings"; }

    BannerHorizontalPosition bannerHorizontalPosition() const;
    void setBannerHorizontalPosition(BannerHorizontalPosition position);
    BannerVerticalPosition bannerVerticalPosition() const;
    void setBannerVerticalPosition(BannerVerticalPosition position);
};

// Whether banners are enabled is static, so it holds for all scenes.
class BannerAdManager : public Engine::Component {
public:
    enum class BannerType : int32_t { None, Adad, Admob, Parshub, Tapsell };

    BannerType banner = BannerType::None; // the network that is to show them

    static bool isBannerEnable() { return isBannerEnable_; }
    static void EnableBanner() { isBannerEnable_ = true; }
    static void DisableBanner() { isBannerEnable_ = false; }
    static void ChangePosition(BannerHorizontalPosition horizontal, BannerVerticalPosition vertical);

    // ---- Hooks for the networks, none of which shows banners yet ----

    static void InitializeAdad() {}
    static void InitializeAdmob() {}
    static void InitializeParshub() {}
    static void InitializeTapsell() {}

private:
    static inline bool isBannerEnable_ = false;
};

// The adapter of a network without a library: it only remembers where its banner would be.
class ParsHubAdsPlugin : public Engine::Component, public Framework::Singleton<ParsHubAdsPlugin> {
public:
    void CreateBannerAds();
    void ChangePosition(); // takes the position from the settings
    void EnableBannerAds() {}
    void DisableBannerAds() {}

    BannerHorizontalPosition horizontalPosition() const { return horizontalPosition_; }
    BannerVerticalPosition verticalPosition() const { return verticalPosition_; }

    void Created() override { Claim(*this); }

private:
    BannerHorizontalPosition horizontalPosition_{};
    BannerVerticalPosition verticalPosition_{};
};

} // namespace Olvex::Advertisement
