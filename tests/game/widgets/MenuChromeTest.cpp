// Tests the frame of the menu: backgrounds, the top bar and the loading indicator.
#include "game/widgets/MenuChrome.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/widgets/FadePage.h"
#include "game/widgets/ItemIndicator.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Game;
using namespace Olvex::Framework;
using namespace Engine;
using namespace Rehearsal;

namespace {

// Builds small menus out of engine objects, lets time pass and checks what is shown, faded or put
// back. The fixture holds a canvas with a MenuManager, and Make hangs pages under the same root
// and points them to that manager. Each test wires its widgets by hand, drives them through the
// menu or their own methods, runs frames, and then looks at activity, alpha or parents.
class MenuChrome : public testing::Test {
protected:
    template <class Page>
    Page& Make() {
        Object& object = root.MakeChild();
        // The page is inactive while its components are added, so it isn't on show before the menu
        // brings it up.
        object.setActive(false);
        object.Add<CanvasGroup>();
        Page& page = object.Add<Page>();
        page.menu = &menu;
        object.Add<Fading>();
        object.Add<FadingCanvas>();
        return page;
    }

    // Must stay declared before menu, whose initializer adds a component to this object.
    Object& root = Object::Make().Add<Canvas>().object();
    MenuManager& menu = root.Add<MenuManager>();
};

TEST_F(MenuChrome, PagesFadeWithinTheirDelaysAndBringTheirBackground) {
    Object &plain = Object::Make(), &rays = Object::Make();
    root.Add<MenuBackground>([&](MenuBackground& each) {
        each.defaultBackground = &plain;
        each.rollingSunRay = &rays;
    });
    auto &first = Make<FadePage>(), &second = Make<FadePage>();
    first.background = MenuBackground::BackgroundType::RollingSunRay;
    menu.ShowPage(first);
    EXPECT_EQ(first.group().alpha(), 0);
    menu.ShowPage(second);
    // The second page names no background and so gets the default one, although the first page's
    // rays were chosen just before.
    EXPECT_TRUE(plain.active() && !rays.active());
    Pass(0.95);
    EXPECT_EQ(second.group().alpha(), 1);
    Pass(0.1);
    menu.Back();
    EXPECT_TRUE(!plain.active() && rays.active());
    Pass(0.95);
    // After 0.95 seconds the page is already transparent, but its object is switched off only
    // later.
    EXPECT_TRUE(second.group().alpha() == 0 && second.object().active());
}

TEST_F(MenuChrome, TheTopBarRestsDuringASearchAndTheBackButtonUnderADialog) {
    auto& bar = root.Add<TopBar>();
    bar.menu = &menu;
    bar.findOpponent = &Make<MenuPage>();
    bar.yourState = &Make<MenuPage>();
    bar.dogtags = &Make<FadeDialog>();
    auto& back = root.Add<MainBackButton>();
    back.mainMenu = &menu;
    back.content = &root.MakeChild();

    menu.ShowPage(*bar.findOpponent);
    bar.ShowYourState();
    bar.ShowDogtags();
    Frame();
    // Neither call may add anything to the stack while findOpponent is on show, so the count stays
    // 1.
    EXPECT_TRUE(menu.pageStackCount() == 1 && back.content->active());
    menu.Back();
    bar.ShowDogtags();
    Frame();
    EXPECT_FALSE(back.content->active());
}

TEST_F(MenuChrome, TheIndicatorLiesOverARowAndComesHomeWhateverHappens) {
    auto& row = root.MakeChild().Add<CanvasRect>().object().MakeChild().Add<CanvasRect>();
    row.Set({0, 0}, {1, 0.5f});
    Object& owner = root.MakeChild().Add<CanvasRect>().object();
    auto& pointer = owner.Add<ItemIndicator>();
    pointer.indicator = &owner.MakeChild().Add<CanvasRect>();
    const Object& highlight = pointer.indicator->object();
    // Being hidden isn't enough: the highlight must also be a child of its owner again.
    const auto isHome = [&] { return !pointer.isShowing() && !highlight.active() && highlight.parent() == &owner; };

    pointer.Show(&row);
    Pass(1);
    EXPECT_TRUE(highlight.active());
    EXPECT_EQ(pointer.indicator->worldCorners(), row.worldCorners());
    Pass(0.5);
    EXPECT_TRUE(isHome());

    pointer.Show(&row);
    Frame();
    // Switching the owner off in the middle of a showing ends it, and switching it on again must
    // not resume it.
    owner.setActive(false);
    owner.setActive(true);
    EXPECT_TRUE(isHome());

    pointer.Show(&row);
    row.object().Destroy();
    Frames(2, 0);
    EXPECT_TRUE(isHome());
}

} // namespace
