/*
 * Puts advertising into the main menu in two forms: a button that leads to a page about one game,
 * and a banner that overlays the menu. AddPromotion is the way in; it builds the page first,
 * because the button and the component that watches over it need a reference to it. From then on
 * that component asks for the manager of the adverts each frame and passes it to the page. The
 * banner is put together inside the callback of its Add, which fills in its widgets, its own
 * adverts and its pages.
 */
#include "content/menus/promotion/Promotion.h"

#include "ads/promotion/AdvertisementPage.h"
#include "engine/storage/Assets.h"
#include "game/app/ads/WebServiceLists.h"
#include "game/menus/banners/TapsellBanners.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Advertisement::AdvertisementPage;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// The banner is above the tiles of the main page, and narrow enough not to cover the soldier's boots.
constexpr float BannerWidth = 456, BannerHeight = 98;
constexpr float BannerInset = 138; // from the lower edge of the screen

// ---- The page ----

// Shows the button only while there is a game to advertise.
class WayToOtherGames : public Component {
public:
    Ref<Object> button;
    Ref<AdvertisementPage> page;

    // The manager is fetched anew each frame, so page and button follow when instance() begins or
    // ceases to return one. A null manager is passed on to the page as well, and hides the button.
    void FrameStep() override {
        auto* games = ProductsAdvertimentManager::instance();
        page->manager = games;
        button->setActive(games && games->IsAvailable());
    }
};

// Sets the background when the page opens, since this page isn't a FadePage and can't choose one itself.
class BringsBackground : public Component {
public:
    void Bring(Framework::BasePage&, bool) { MenuBackground::Set(MenuBackground::BackgroundType::Default); }
};

AdvertisementPage& AddOtherGamesPage(GameMainMenu& menu) {
    auto [page, body] = AddMenuPage<AdvertisementPage>(menu, "Other games page");
    page.onShow.Wire(&page.object().Add<BringsBackground>(), &BringsBackground::Bring);
    AddHead(page, Key{"OtherGames"});
    // The picture ends 380 + Gap before the right side, which is the width of the panel below plus
    // one gap. Change both together.
    page.image = &AddPicture(body, {Between(0, 380 + Gap), {}}, Icon("Transparent"));

    Object& panel = AddPanel(body, "Game", {End(0, 380), Middle(472)});
    page.gameTitle = &AddLabel(panel, {Inside(), Top(28, 56)}, "", {TextStyle::Title, Hue::Gold});
    page.gameDescription = &AddLabel(panel, {Inside(24), Between(100, 130)}, "", {.wraps = true});
    AddTextButton(panel, "Open", {Inside(), Bottom(PanelPadding, LargeButton)}, Tone::Go, Key{"MoreDetails"})
        .clicked.Wire(&page, &AdvertisementPage::OpenPage);
    return page;
}

// Derives all names from one: "Convoy" gives the sprite "adverts/Convoy-small", the icon
// "App/Convoy", the title key "AppConvoy" and the description key "AppConvoyLine". A new advert
// needs all four under these names.
MenuBanner::AdInfo OwnAd(const std::string& name, const char* package) {
    const std::string key = "App" + name;
    return {.name = name,
            .package = package,
            .banner = Assets::Load<Sprite>("adverts/" + name + "-small"),
            .icon = Icon("App/" + name),
            .title = key,
            .description = key + "Line",
            .button = "More"};
}

} // namespace

// ---- The banner ----

void AddOwnAds(MenuBanner& banner) {
    banner.customs = {OwnAd("Convoy", "com.example.convoy"), OwnAd("Frostline", "com.example.frostline")};
}

void DressBanner(MenuBanner& banner) {
    constexpr float PictureWidth = 130, ButtonWidth = 106, IconWidth = 28;
    // The texts lie between these two margins: a gap, the picture and a gap before them, and a
    // gap, the button and a gap after them. The title starts 34 further in, past the icon of 28
    // and a space of 6.
    constexpr float Before = 2 * Gap + PictureWidth, After = 2 * Gap + ButtonWidth;
    Object& strip = AddWithinMargins(banner.object(), "Strip", Bottom(BannerInset, BannerHeight));
    Object& panel = AddPanel(strip, "Advert", {Start(0, BannerWidth)});
    // Hidden until there is something to show. The banner component is on the box around it, which
    // stays active, and gets the panel by pointer.
    panel.setActive(false);
    banner.panel = &panel;
    banner.banner = &AddPicture(panel, {Start(Gap, PictureWidth), Inside(8)}, Icon("Transparent"));
    banner.icon = &AddPicture(panel, {Start(Before, IconWidth), Top(8, IconWidth)}, Icon("Transparent"));
    banner.title = &AddLabel(panel, {Between(Before + IconWidth + 6, After), Top(8, 28)}, "",
                             {TextStyle::Value, Hue::Gold, Side::Start});
    banner.description =
        &AddLabel(panel, {Between(Before, After), Between(37, 5)}, "", {.side = Side::Start, .wraps = true});
    Button& button = AddButton(panel, "Look", {End(Gap, ButtonWidth), Middle(SmallButton)}, Tone::Plain, "");
    button.clicked.Wire(&banner, &MenuBanner::Click);
    banner.button = button.object().FindBelow<Label>(true);
}

void AddPromotion(Home& home) {
    AdvertisementPage& page = AddOtherGamesPage(home.menu);
    // On the body and not on the button, so that what it switches off isn't its own object.
    auto& way = home.body.Add<WayToOtherGames>();
    way.page = &page;
    way.button = &Opens(AddExtra(home, "Other games", Icon("Page/Apps")), page).object();

    AddBox(home.menu.object(), "Banner").Add<MyTapsellPlusNativeAd>([&](MyTapsellPlusNativeAd& banner) {
        DressBanner(banner);
        AddOwnAds(banner);
        banner.pages = {&home.page};
    });
}

} // namespace Olvex::Content::Menus
