// Whether banners may be on the screen, and where.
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

// The switch is one for the whole run.
class BannerAdManager : public Engine::Component {
public:
    enum class BannerType : int32_t { None, Adad, Admob, Parshub, Tapsell };

    BannerType banner = BannerType::None; // the network that would show them

    static bool isBannerEnable() { return isBannerEnable_; }
    static void EnableBanner() { isBannerEnable_ = true; }
    static void DisableBanner() { isBannerEnable_ = false; }
    static void ChangePosition(BannerHorizontalPosition horizontal, BannerVerticalPosition vertical);

    // ---- For the networks: none shows banners yet ----

    static void InitializeAdad() {}
    static void InitializeAdmob() {}
    static void InitializeParshub() {}
    static void InitializeTapsell() {}

private:
    static inline bool isBannerEnable_ = false;
};

// Notes where its banner would stand.
class ParsHubAdsPlugin : public Engine::Component, public Framework::Singleton<ParsHubAdsPlugin> {
public:
    void CreateBannerAds();
    void ChangePosition(); // to that of the settings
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
