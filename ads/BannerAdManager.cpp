#include "ads/BannerAdManager.h"

#include "framework/core/plugins/SettingsManager.h"

namespace Olvex::Advertisement {

namespace {

constexpr std::string_view HorizontalKey = "BHP";
constexpr std::string_view VerticalKey = "BVP";

} // namespace

BannerHorizontalPosition BannerSettings::horizontalPosition() const {
    return BannerHorizontalPosition{stream().GetInt(HorizontalKey)};
}
void BannerSettings::setHorizontalPosition(BannerHorizontalPosition position) {
    stream().Set(HorizontalKey, static_cast<int32_t>(position));
}

BannerVerticalPosition BannerSettings::verticalPosition() const {
    return BannerVerticalPosition{stream().GetInt(VerticalKey)};
}
void BannerSettings::setVerticalPosition(BannerVerticalPosition position) {
    stream().Set(VerticalKey, static_cast<int32_t>(position));
}

void BannerAdManager::ChangePosition(BannerHorizontalPosition horizontal, BannerVerticalPosition vertical) {
    BannerSettings::instance().setHorizontalPosition(horizontal);
    BannerSettings::instance().setVerticalPosition(vertical);
}

void ParsHubAdsPlugin::CreateBannerAds() {
    horizontalPosition_ = BannerSettings::instance().horizontalPosition();
    verticalPosition_ = BannerSettings::instance().verticalPosition();
}

void ParsHubAdsPlugin::ChangePosition() {
    const BannerSettings& settings = BannerSettings::instance();
    if (settings.horizontalPosition() != horizontalPosition_ || settings.verticalPosition() != verticalPosition_) {
        CreateBannerAds();
    }
}

} // namespace Olvex::Advertisement
