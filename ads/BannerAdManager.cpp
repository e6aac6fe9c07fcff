#include "ads/BannerAdManager.h"

#include "framework/core/plugins/SettingsManager.h"

namespace Olvex::Advertisement {

namespace {

constexpr std::string_view HorizontalKey = "BHP";
constexpr std::string_view VerticalKey = "BVP";

} // namespace

BannerHorizontalPosition BannerSettings::bannerHorizontalPosition() const {
    return BannerHorizontalPosition{stream().GetInt(HorizontalKey)};
}
void BannerSettings::setBannerHorizontalPosition(BannerHorizontalPosition position) {
    stream().Set(HorizontalKey, static_cast<int32_t>(position));
}

BannerVerticalPosition BannerSettings::bannerVerticalPosition() const {
    return BannerVerticalPosition{stream().GetInt(VerticalKey)};
}
void BannerSettings::setBannerVerticalPosition(BannerVerticalPosition position) {
    stream().Set(VerticalKey, static_cast<int32_t>(position));
}

void BannerAdManager::ChangePosition(BannerHorizontalPosition horizontal, BannerVerticalPosition vertical) {
    BannerSettings::instance().setBannerHorizontalPosition(horizontal);
    BannerSettings::instance().setBannerVerticalPosition(vertical);
}

void ParsHubAdsPlugin::CreateBannerAds() {
    horizontalPosition_ = BannerSettings::instance().bannerHorizontalPosition();
    verticalPosition_ = BannerSettings::instance().bannerVerticalPosition();
}

void ParsHubAdsPlugin::ChangePosition() {
    const BannerSettings& settings = BannerSettings::instance();
    if (settings.bannerHorizontalPosition() != horizontalPosition_ ||
        settings.bannerVerticalPosition() != verticalPosition_) {
        CreateBannerAds();
    }
}

} // namespace Olvex::Advertisement
