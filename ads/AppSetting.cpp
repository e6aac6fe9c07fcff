#include "ads/AppSetting.h"

namespace Olvex::Advertisement {

std::string AppSetting::CreateMarketId(const std::string& appId) {
    return appId + std::string(MarketTypeNames[static_cast<size_t>(market())]);
}

void AppSetting::Created() {
    if (Claim(*this)) marketAppId_ = CreateMarketId(appId);
}

} // namespace Olvex::Advertisement
