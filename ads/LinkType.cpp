#include "ads/LinkType.h"

#include "ads/AppSetting.h"
#include "ads/MarketUtility.h"
#include "engine/outside/Device.h"

namespace Olvex::Advertisement {

void OpenLink(LinkType type, const std::string& link, MarketType market) {
    switch (type) {
        case LinkType::GlobalApp:
            return MarketUtility::OpenPageGlobal(link);
        case LinkType::App:
            return MarketUtility::OpenPage(link, market);
        case LinkType::Developer:
            if (const auto* app = AppSetting::instance()) MarketUtility::OpenDeveloperPage(app->developerName, market);
            return;
        default:
            Engine::Device::Open(link);
    }
}

} // namespace Olvex::Advertisement
