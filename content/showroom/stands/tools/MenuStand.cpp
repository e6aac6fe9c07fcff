/*
 * Builds the main menu and lays a row of test buttons over its lower edge, which open pages and
 * dialogs directly. On starting, PageButtons looks the pages up in the world and stores them in
 * the MenuTest on the same object. In each developer step it then draws the buttons and calls the
 * MenuTest method of the one that was hit.
 */
#include "content/menus/MainMenuScene.h"
#include "content/showroom/stands/tools/Stands.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "game/app/tools/TestButtons.h"
#include "game/menus/account/InvitationDialogs.h"
#include "game/menus/results/EnterLeagueDialog.h"
#include "game/menus/results/ResultScreenPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/menus/welcome/WelcomeDialogs.h"

using namespace Engine;
using namespace Olvex::Game;

namespace Olvex::Content {

namespace {

// A row of buttons at the screen's lower edge, above all pages.
class PageButtons : public Component {
public:
    static constexpr float Height = 26;

    void Started() override {
        auto& test = object().Need<MenuTest>();
        // Takes the type to look for from the field itself, so each call needs only the field that
        // is to be filled.
        const auto find = [](auto& page) {
            page = World::Current().Find<std::remove_reference_t<decltype(*page)>>(true);
        };
        find(test.unitsPage);
        find(test.enterLeague);
        find(test.weaponsPage);
        find(test.results);
        find(test.getInvitationCode);
        find(test.welcomBack);
    }

    void DeveloperStep() override {
        constexpr std::pair<const char*, void (MenuTest::*)()> Buttons[] = {
            {"A unit", &MenuTest::ShowUnit},
            {"A weapon", &MenuTest::ShowWeapon},
            {"Results", &MenuTest::ShowResults},
            {"New league", &MenuTest::ShowEnterLeague},
            {"Invitation code", &MenuTest::ShowInvitationCode},
            {"Welcome back", &MenuTest::ShowWelcomBack},
        };
        // Shares the whole width equally: with six buttons, a display 1200 wide gives each of them
        // 200.
        const float width = static_cast<float>(Display::width()) / std::size(Buttons);
        Rect place{0, static_cast<float>(Display::height()) - Height, width, Height};
        for (const auto& [name, show] : Buttons) {
            // One call both draws the button and tells whether it was hit. The place moves on in
            // either case, so a hit does not shift the buttons after it.
            if (DeveloperControls::Button(place, {name})) (object().Need<MenuTest>().*show)();
            place.x += width;
        }
    }
};

} // namespace

void BuildMenuPages() {
    if (!IsGameLoaded()) return;
    // Comes first, because PageButtons looks for the pages only once, when it starts.
    Menus::BuildMainMenu();
    Object& buttons = Object::Make("Page buttons");
    // PageButtons needs this component on its own object.
    buttons.Add<MenuTest>();
    buttons.Add<PageButtons>();
    MakeHint("The buttons at the foot open pages and dialogs.", 0.112f); // below the menu's top bar
}

} // namespace Olvex::Content
