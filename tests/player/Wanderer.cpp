#include "tests/player/Wanderer.h"

#include <iostream>

#include "engine/canvas/controls/Selectable.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/army/UnitEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/units/ActiveUnitsDialog.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/Sight.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

// In seconds: the time between two deeds, and the time that a page needs to open.
constexpr double Glance = 0.3, Turning = 0.5;
constexpr int LongestWay = 3'000; // in tries

GameMainMenu* Menu() { return GameMainMenu::instance(); }

const Framework::BasePage* Top() {
    if (!Menu()) return nullptr;
    if (Menu()->topDialog()) return Menu()->topDialog();
    return Menu()->topPage();
}

bool IsInBootCamp() { return SaveGame::profile().bootcamp() <= BootcampState::Camp3; }

} // namespace

bool Wanderer::isHome() { return Menu() && Menu()->isAtRestOn(Menu()->startPage.get()); }

std::string Wanderer::screen() {
    const Framework::BasePage* top = Top();
    return Scenes::active().name() + (top ? "/" + top->object().name : "");
}

// ---- Deeds ----

// In a battle most deeds are swipes, and he waits after each.
void Wanderer::DoAnything() {
    const auto kind = chance_() % 20;
    const bool fights = BattleManager::instance();
    if (kind == 0) {
        Tell("goes back");
        player_.PressBack();
    } else if (kind == 1 || (fights && kind < 12)) {
        const Vector2 from = Anywhere();
        Tell("swipes");
        player_.Swipe(from, Anywhere());
    } else if (kind == 2 || (fights && kind < 15)) {
        Tell("taps anywhere");
        player_.TapAt(Anywhere());
    } else {
        if (kind < 7) player_.Wait(Glance);
        TapAControl(3); // with a choice of only one he would hardly ever get past the bars and tabs
    }
    if (fights) player_.Wait(Glance);
    if (afterDeed) afterDeed();
}

Vector2 Wanderer::Anywhere() {
    const auto part = [this] { return static_cast<float>(chance_() % 1'000) / 1'000; };
    const Vector2 parts{part(), part()};
    return Vector2::Scale(Display::area().size(), parts);
}

// Chooses some controls at random, and taps the one of them that he has tapped least so far.
void Wanderer::TapAControl(int offers) {
    std::vector<Selectable*> controls = Shown<Selectable>();
    if (const Framework::BasePage* dialog = Menu() ? Menu()->topDialog() : nullptr) {
        std::erase_if(controls, [&](const Selectable* each) { return !each->object().IsBelow(dialog->object()); });
    }
    if (controls.empty()) return player_.TapAt(Anywhere());
    const auto offer = [&] { return &controls[chance_() % controls.size()]->object(); };
    std::vector<const Object*> offered(static_cast<size_t>(offers));
    std::ranges::generate(offered, offer);
    const Object& control = **std::ranges::min_element(offered, {}, [&](auto* each) { return taps_[PathOf(*each)]; });
    ++taps_[PathOf(control)];
    const Vector2 point = AreaOf(control).center();
    Tell("taps " + PathOf(control));
    player_.TapAt(point);
    if (chance_() % 3 == 0) player_.TapAt(point);
}

void Wanderer::Tell(const std::string& deed) const {
    if (tells) std::cout << "  " << screen() << ": " << deed << std::endl;
}

// ---- Home ----

void Wanderer::GoHome() {
    for (int tries = 0; tries < LongestWay && !isHome(); ++tries) {
        if (World::Current().quitting()) return;
        if (BattleManager::instance()) {
            if (IsInBootCamp()) return;
            LeaveBattle();
        } else {
            LeavePage();
        }
        if (afterDeed) afterDeed();
    }
    player_.WaitUntil(&Wanderer::isHome, "he is home"); // fails with a list of what is on the screen
}

// The back key opens the pause menu, where he gives up. After the battle has ended, the game leaves it by itself.
void Wanderer::LeaveBattle() {
    if (player_.CanTap("Forfeit")) {
        Tell("gives up");
        player_.Tap("Forfeit");
    } else {
        player_.PressBack();
    }
    player_.Wait(Turning);
}

// Usually the back key is enough. If the page doesn't close, he also taps and swipes at random. He does this now and
// then even if it closes, because some pages ask whether to leave them and take the back key as a no, so he would never
// get out.
void Wanderer::LeavePage() {
    const Ref<const Framework::BasePage> before = Top();
    Tell("goes back on his way home");
    player_.PressBack();
    player_.Wait(Turning);
    if (Top() != before.get() && chance_() % 4 > 0) return;
    TapAControl(1);
    FillArmy();
    player_.Swipe({300, 200}, {900, 200});
}

// The dialog for the active units closes only when all places are filled, and random taps hardly ever fill them all.
void Wanderer::FillArmy() {
    const std::vector<ActiveUnitItem*> shown = Shown<ActiveUnitItem>();
    for (const Ref<ActiveUnitItem>& each : std::vector<Ref<ActiveUnitItem>>(shown.begin(), shown.end())) {
        const bool isFree = each && each->unit() && each->unit()->isBought() && !each->unit()->isEquipped();
        if (isFree) player_.TapAt(AreaOf(each->object()).center());
    }
}

} // namespace Olvex::Testing
