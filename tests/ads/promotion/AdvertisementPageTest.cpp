// Tests the full-screen page of an advertisement.
#include "ads/promotion/AdvertisementPage.h"

#include "ads/promotion/AdvertisementManager.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/outside/Http.h"
#include "engine/picture/materials/Sprite.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"
#include "framework/ui/pages/MenuManager.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Advertisement;
using namespace Rehearsal;
using Olvex::Framework::MenuManager;

namespace {

// Makes the smallest list from which an advertisement can be shown: the medium "us", allowed to
// show one app that has a text in the player's language and a picture. The test opens the page
// first without this list, when it has to close by itself, and then with it, when title and
// picture must appear at once and be gone again after closing.
std::string MakeList() {
    AdvertisementData list;
    auto& media = *list.medias.Edit().emplace_back(std::make_shared<AdvertisementData::Media>());
    media.appId = "us";
    media.appNames.Edit().push_back("app");
    auto& app = *list.apps.Edit().emplace_back(std::make_shared<AdvertisementData::App>());
    app.name = "app";
    auto& text = *app.descriptions.Edit().emplace_back(std::make_shared<AdvertisementData::AppDescription>());
    text.language = Olvex::Framework::Localization::selectedLanguage();
    text.title = "An App";
    text.landscapeImageUrl = "picture";
    return Olvex::Framework::IO::SaveUtil::SaveToXmlContent(list);
}

TEST(AdvertisementPage, ClosesAtOnceWithoutAnApp) {
    Engine::Http::Replace([](const auto&) {
        const std::vector<uint8_t> picture = Engine::Texture(8, 8).EncodeJpeg();
        return Engine::Http::Answer{.content = {picture.begin(), picture.end()}};
    });
    Engine::Object& root = Engine::Object::Make("Menu");
    root.Add<Engine::Canvas>();
    auto& menu = root.Add<MenuManager>();
    Engine::Object& object = root.MakeChild("Page");
    // The object stays inactive while its parts are added and connected. From then on the menu
    // decides when it is active.
    object.setActive(false);
    object.Add<Engine::CanvasGroup>();
    auto& page = object.Add<AdvertisementPage>();
    page.menu = &menu;
    page.image = &object.MakeChild().Add<Engine::Image>();
    page.gameTitle = &object.MakeChild().Add<Engine::Label>();
    page.gameDescription = &object.MakeChild().Add<Engine::Label>();
    auto& manager = Engine::Object::Make().Add<AdvertisementManager>();
    manager.mediaId = "us";
    page.manager = &manager;
    Frame();

    menu.Show(&page);
    Frame();
    // The manager has no list yet. The page must have left the menu as well as switched itself
    // off, or an invisible page would stay on top.
    EXPECT_FALSE(menu.topPage() || object.active());

    manager.EndLoadServerData(MakeList());
    // The picture has to arrive before the page is shown, since an app without it counts as
    // missing.
    Frames(5, 0.1);
    menu.Show(&page);
    // No frame runs after Show, so page and title must be in place immediately.
    EXPECT_EQ(menu.topPage(), &page);
    EXPECT_EQ(page.gameTitle->text(), "An App");
    // A Ref turns empty when its sprite is destroyed. The check below can thus tell a picture that
    // was unloaded from one that was only taken off the image.
    const Engine::Ref<Engine::Sprite> shown = page.image->sprite();
    ASSERT_TRUE(shown);
    menu.Back();
    Frame();
    EXPECT_FALSE(shown || page.image->sprite()); // the picture is unloaded, too
    EXPECT_EQ(page.gameTitle->text(), "");
    // There is no fixture here to clean up, so the handler is removed by hand for the tests that
    // follow.
    Engine::Http::Replace({});
}

} // namespace
