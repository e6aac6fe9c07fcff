#include "ads/networks/NetworkSettings.h"
#include "content/menus/common/Chrome.h"
#include "content/menus/promotion/Promotion.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/stands/adverts/Stands.h"
#include "content/startup/StartUp.h"
#include "engine/picture/Camera.h"
#include "game/menus/banners/TapsellBanners.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Menus;

namespace {

// The game shows a banner only after the boot camp. The showroom shows it to everybody.
template <class Banner>
class ForAnybody : public Banner {
    bool isPlayerReady() const override { return true; }
};

template <class Banner>
void BuildBanner(const std::function<void(Banner&)>& configure) {
    BuildApplication();
    MakeMainCamera();
    auto& menu = MakeMenu<Framework::MainMenu>("Menu");
    AddMenuBackground(menu.object());
    Framework::MenuPage& page = AddMenuPage(menu, "Page").page;
    menu.startPage = &page;
    Widgets::AddBox(menu.object(), "Banner").Add<ForAnybody<Banner>>([&](ForAnybody<Banner>& banner) {
        DressBanner(banner);
        banner.pages = {&page};
        configure(banner);
    });
}

} // namespace

void BuildNetworkBanner() {
    Advertisement::TapsellSettings::instance().zones = std::vector<Advertisement::AdZone>{{"MenuBanner", "menu"}};
    BuildBanner<Game::MyTapsellPlusNativeAd>([](auto&) {}); // without ads of its own, it asks the network
}

void BuildOldBanner() { BuildBanner<Game::TapsellNativeAd>(AddOwnAds); }

} // namespace Olvex::Content
