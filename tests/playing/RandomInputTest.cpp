// The whole menu in the hands of somebody who doesn't look.
#include <random>
#include <set>

#include "engine/canvas/controls/Selectable.h"
#include "engine/objects/World.h"
#include "framework/ui/pages/Dialog.h"
#include "game/database/GameDatabase.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

GameMainMenu* Menu() { return GameMainMenu::instance(); }
bool IsHome() { return Menu()->isAtRestOn(Menu()->startPage.get()); }

const Framework::BasePage* Top() {
    if (Menu()->topDialog()) return Menu()->topDialog();
    return Menu()->topPage();
}

class RandomInput : public testing::WithParamInterface<Veteran>, public GameTest {
protected:
    void DoAnything() {
        const auto kind = chance_() % 20;
        if (kind == 0) {
            player.PressBack();
        } else if (kind == 1) {
            const Vector2 from = Anywhere();
            player.Swipe(from, Anywhere());
        } else if (kind == 2) {
            player.TapAt(Anywhere());
        } else if (kind < 7) {
            player.Wait(0.3);
        } else {
            TapAControl();
        }
        StayInTheMenu();
        if (Top()) seen.insert(Top()->object().name);
    }

    // By the back key; what doesn't hear that is tapped and swiped until it lets him go.
    void GoHome() {
        for (int tries = 0; tries < 3000 && !IsHome(); ++tries) {
            const Ref<const Framework::BasePage> before = Top();
            player.PressBack();
            player.Wait(0.5);
            StayInTheMenu();
            if (Top() != before.get()) continue;
            TapAControl();
            player.Swipe({300, 200}, {900, 200});
            StayInTheMenu();
        }
    }

    std::set<std::string> seen;
    bool isServiceAway = false;

private:
    Vector2 Anywhere() { return {float(chance_() % 1280), float(chance_() % 720)}; }

    void TapAControl() {
        std::vector<Selectable*> controls = Shown<Selectable>();
        if (Menu()->topDialog()) {
            const std::string dialog = PathOf(Menu()->topDialog()->object());
            std::erase_if(controls, [&](Selectable* each) { return !PathOf(each->object()).starts_with(dialog); });
        }
        if (controls.empty()) return;
        const Vector2 point = AreaOf(controls[chance_() % controls.size()]->object()).center();
        player.TapAt(point);
        if (chance_() % 3 == 0) player.TapAt(point);
    }

    void StayInTheMenu() {
        if (!Menu() || Menu()->topPage() == Menu()->findOpponent.get()) {
            const bool wasAway = std::exchange(isServiceAway, false);
            game.OpenMenu();
            isServiceAway = wasAway;
        }
        Menu()->quitDialog->object().FindNamed("Yes")->setActive(false);
    }

    std::mt19937 chance_{1};
};

INSTANTIATE_TEST_SUITE_P(Players, RandomInput,
                         testing::Values(Veteran{.rank = 7, .cash = 3'000, .gold = 20},
                                         Veteran{.rank = 40, .cash = 5'000'000, .gold = 20'000, .hasArmy = true}),
                         [](const auto& each) { return each.param.hasArmy ? "Rich" : "Poor"; });

TEST_P(RandomInput, LogsNoErrorMakesNoDebtAndLocksNobodyIn) {
    constexpr int64_t Wrapped = 2'000'000'000;
    const int rounds = Sweeps() ? 100 : 10;
    game.Prepare(GetParam());
    game.OpenMenu();
    game.beforeCall = [&](const std::string& call) {
        if (isServiceAway && call != "Time" && call != "ConnectServer") game.Fail(call); // without those the game ends
    };
    for (int round = 0; round < rounds && !HasFailure(); ++round) {
        isServiceAway = round % 2 == 1;
        for (int action = 0; action < 60; ++action) DoAnything();
        GoHome();
        ASSERT_TRUE(IsHome()) << "round " << round << ": " << Top()->object().name;
        for (const CurrencyType currency : {CurrencyType::Cash, CurrencyType::Gold}) {
            const int64_t owned = GameDatabase::instance()->GetCurrencyCount(currency);
            ASSERT_TRUE(owned >= 0 && owned < Wrapped) << "round " << round << ": " << owned;
        }
    }
    RecordProperty("screens", static_cast<int>(seen.size()));
    EXPECT_GE(seen.size(), 6u) << "chance must lead to the pages and dialogs";
}

} // namespace

} // namespace Olvex::Testing
