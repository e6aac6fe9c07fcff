// A scripted player taps at random through the whole menu.
#include <set>

#include "engine/objects/Object.h"
#include "framework/ui/pages/Dialog.h"
#include "game/database/GameDatabase.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "tests/player/TestGame.h"
#include "tests/player/Wanderer.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;

namespace {

// The parameter is the state in which the player starts, so the same random walk is taken once
// with little money and once with much money and an army.
class RandomInput : public testing::WithParamInterface<Veteran>, public GameTest {
protected:
    RandomInput() {
        // Runs after each deed. The way back into the menu comes first, so the screen noted is the
        // one from which the next deed starts.
        wanderer.afterDeed = [this] {
            StayInTheMenu();
            seen.insert(Wanderer::screen());
        };
    }

    Wanderer wanderer{player};
    std::set<std::string> seen;
    bool isServiceAway = false;

private:
    void StayInTheMenu() {
        const GameMainMenu* menu = GameMainMenu::instance();
        if (!menu || menu->topPage() == menu->findOpponent.get()) {
            // Opening the menu needs the service, so its absence is suspended for this call and
            // restored afterwards. Otherwise beforeCall would let the calls made on the way fail.
            const bool wasAway = std::exchange(isServiceAway, false);
            game.OpenMenu();
            isServiceAway = wasAway;
        }
        // Without its "Yes" button the quit dialog can't end the game when a random tap opens it.
        GameMainMenu::instance()->quitDialog->object().FindNamed("Yes")->setActive(false);
    }
};

INSTANTIATE_TEST_SUITE_P(Players, RandomInput,
                         testing::Values(Veteran{.rank = 7, .cash = 3'000, .gold = 20},
                                         Veteran{.rank = 40, .cash = 5'000'000, .gold = 20'000, .hasArmy = true}),
                         [](const auto& each) { return each.param.hasArmy ? "Rich" : "Poor"; });

TEST_P(RandomInput, LogsNoErrorMakesNoDebtAndLocksNobodyIn) {
    // An amount this close to the 32-bit limit of 2,147,483,647 is taken for a debt that has
    // wrapped around. The rich player starts with 5,000,000, far below it.
    constexpr int64_t Wrapped = 2'000'000'000;
    const int rounds = Sweeps() ? 100 : 10;
    game.Prepare(GetParam());
    game.OpenMenu();
    // Without "Time" and "ConnectServer" the game would end. A failed report on a watched film logs an error, as it
    // should.
    const std::set<std::string> kept{"Time", "ConnectServer", "Report"};
    game.beforeCall = [&](const std::string& call) {
        if (isServiceAway && !kept.contains(call)) game.Fail(call);
    };
    for (int round = 0; round < rounds && !HasFailure(); ++round) {
        // Rounds alternate: in round 0 the service answers, in round 1 it is away, and so on. Ten
        // rounds give five of each.
        isServiceAway = round % 2 == 1;
        for (int deed = 0; deed < 60; ++deed) wanderer.DoAnything();
        wanderer.GoHome();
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
