// Tests what happens when the web service accepts the calls, but never answers. Wherever this begins, the player must
// be able to go on within fifty seconds, and must not lose anything.
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "framework/core/battle/Health.h"
#include "game/app/watches/ConnectionCheck.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/GameSettings.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "servers/web/Database.h"
#include "tests/engine/outside/LocalServer.h"
#include "tests/player/FirstHour.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;

namespace {

// The limit for a single wait, and in the ranked battle test also for the whole time from the
// silence to the question.
constexpr double Longest = 50; // in seconds

UserData& Own() { return *SaveGame::profile().player(); }
int64_t Cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }

// Opens the service's own database file, so that a test can compare what was really stored with
// what the game believes.
Servers::Database ServiceStore() { return Servers::Database(Files::persistentFolder() + "/WebService.db"); }
// Fetches the whole row and picks the column afterwards, because a placeholder in SQL can stand
// for a value but not for a column name.
int64_t AtService(const std::string& column) {
    return ServiceStore().AskOne("SELECT * FROM players WHERE id = ?", {Own().userId()})[column];
}

class Silence : public GameTest {
protected:
    // Makes each wait of the player fail after fifty seconds, so a plain WaitUntil already tests
    // the promise that he can go on.
    Silence() { player.patience = Longest; }

    void WaitFor(const std::string& text) {
        player.WaitUntil([&] { return player.Sees(text); }, text);
    }

    FirstHour hour{game, player};
};

} // namespace

TEST_F(Silence, EachStepOfTheStartAsksThePlayer) {
    game.InAnEarlierRun([&] { game.Prepare({.cash = 1'000}); });
    const std::string steps[] = {"GetInfo",          "ConnectServer",    "ActivateDevice",
                                 "GetPlayerDataNew", "LoadPlayerLeague", "GetRewards"};
    std::string next;
    // Runs before each call and captures next by reference. Changing next therefore moves the
    // point at which the service falls silent.
    game.beforeCall = [&](const std::string& call) {
        if (call == next) game.Silence(true);
    };
    next = steps[0];
    game.Open();
    for (const std::string& step : steps) {
        SCOPED_TRACE(step);
        WaitFor(Texts::TryAgain());
        // Has to come before the tap. With the old name still set, the repeated call would silence
        // the service again and the loop would never reach the next step. The address arithmetic
        // works because step is a reference into the array; a copy would break it.
        next = &step == std::end(steps) - 1 ? "" : *(&step + 1);
        game.Silence(false);
        player.Tap(Texts::TryAgain());
        player.WaitUntil([&] { return !player.Sees(Texts::TryAgain()); }, "the question goes");
    }
    game.WaitForScene("MainMenu");
    EXPECT_EQ(Cash(), 1'000);
}

TEST_F(Silence, ARealServerThatOnlyAcceptsKeepsNobodyWaiting) {
    const LocalServer server;
    game.Prepare();
    game.OpenMenu();
    hour.GoToBattle();
    player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight is on");
    // Only now do the calls go to the local server. The menu and the start of the battle need real
    // answers, so the switch waits until the fight is on.
    Http::Replace({});
    GameSettings::instance().MoveService(server.address("/"));
    player.WaitUntil([] { return !BattleManager::battleEnable; }, "the battle is forfeited");
    WaitFor(Texts::Retry());

    // Starts over against the same mute server, to show that the first screen also offers a way
    // out.
    Scenes::Load("Start");
    WaitFor(Texts::TryAgain());
    player.Tap(Texts::Quit());
    player.WaitUntil([] { return World::Current().quitting(); }, "the game ends");
}

TEST_F(Silence, TheMenuCountsDownInRealTimeAndThenQuits) {
    game.Prepare();
    game.OpenMenu();
    // The round in which the service comes back must be first, since the other one ends the game.
    for (const bool comesBack : {true, false}) {
        game.Silence(true);
        WaitFor("No connection");
        const double covered = player.clock.runningSeconds;
        EXPECT_FALSE(ConnectionCheck::isOk());
        if (comesBack) {
            player.Wait(7);
            game.Silence(false); // the answer to an earlier call shows that the service is back
            player.Wait(0.1);
            EXPECT_TRUE(ConnectionCheck::isOk());
            EXPECT_FALSE(player.Sees("No connection"));
        } else {
            player.WaitUntil([&] { return !player.Sees("No connection"); }, "the time is up");
            // The countdown may take from 28.5 to 31.5 seconds, measured on the player's clock
            // from the moment the notice appeared.
            EXPECT_NEAR(player.clock.runningSeconds - covered, 30, 1.5);
            player.WaitUntil([] { return World::Current().quitting(); }, "the game ends");
        }
    }
}

// Delays only this call. If all were silent, the whole menu would be covered instead.
TEST_F(Silence, APanelOfTheMenuGoesWithTheCallThatItWaitsFor) {
    game.Prepare({.rank = 10});
    game.OpenMenu();
    // A million seconds is far beyond the player's patience, so for this test the answer never
    // comes.
    game.Delay("JoinSquad", 1e6);
    GameMainMenu::instance()->RequestJoinSquad("1");
    WaitFor(Texts::SendRequest());
    WaitFor(Texts::FailedCServer());
    EXPECT_FALSE(player.Sees(Texts::SendRequest()));
}

TEST_F(Silence, WhileTheMenuIsCoveredTheSearchAsksOnceASecond) {
    game.Prepare({.rank = 12, .hasArmy = true});
    game.OpenMenu();
    game.TapBattle();
    WaitFor("Start");
    // Sets only the flag and leaves the service answering, so the calls counted below come from
    // the search and not from a broken line.
    ServiceState::isConnectionFine = false;
    const int before = game.CountOf("ConnectServer");
    player.Wait(3);
    // In three seconds, one call a second makes three, and a fourth is allowed for the one that
    // may fall right at the start.
    EXPECT_LE(game.CountOf("ConnectServer") - before, 4);
}

// Without a connection, the game would count the battle as lost at once.
TEST_F(Silence, NoRankedBattleBeginsOnALineThatIsKnownToBeLost) {
    game.Prepare({.rank = 12, .hasArmy = true});
    game.OpenMenu();
    const int tags = Dogtags::instance()->count();
    game.TapBattle();
    player.WaitUntil([&] { return player.Sees("Candidate"); }, "the search is on");
    game.Silence(true);
    WaitFor("Server error");
    EXPECT_EQ(Dogtags::instance()->count(), tags);
    game.Silence(false);
    // Waits until the button can be tapped, not just until it is seen, since the message is
    // already on the screen while the line is down.
    player.WaitUntil([&] { return player.CanTap("Server error/Ok"); }, "the line is back");
    player.Tap("Server error/Ok");
    player.WaitUntil([&] { return player.CanTap("Main page/Battle"); }, "he is back");
}

// The game doesn't know yet that the service is silent, because it hasn't made a call since.
TEST_F(Silence, NoRankedBattleBeginsOnALineThatFallsSilentRightBefore) {
    game.Prepare({.rank = 5, .hasArmy = true});
    game.OpenMenu();
    const int tags = Dogtags::instance()->count();
    game.TapBattle();
    player.WaitUntil([&] { return player.Sees("Start"); }, "an opponent is found");
    // The battle loads four seconds after the opponent is found, so the silence begins about one
    // second before that.
    player.Wait(3);
    game.Silence(true);
    WaitFor("Server error");
    EXPECT_EQ(Dogtags::instance()->count(), tags);
    // No instance means that the battlefield was never built, so the battle was stopped before it
    // began.
    EXPECT_FALSE(BattleManager::instance());
}

TEST_F(Silence, OfTwoSecondsDoesntCallOffARankedBattle) {
    // The cut lasts two seconds. Starting at 1, it is over at 3, before the battle loads. Starting
    // at 3, it lasts until 5 and covers the moment of loading. The search must survive both.
    for (const double before : {1., 3.}) { // seconds after an opponent is found; the battle loads after four
        SCOPED_TRACE(before);
        game.InAnEarlierRun([&] {
            game.Prepare({.rank = 5, .hasArmy = true});
            game.OpenMenu();
            game.TapBattle();
            player.WaitUntil([&] { return player.Sees("Start"); }, "an opponent is found");
            player.Wait(before);
            game.CutLine(true);
            player.Wait(2);
            game.CutLine(false);
            // The function itself serves as the condition: a null pointer counts as false, and the
            // first real instance ends the wait.
            player.WaitUntil(&BattleManager::instance, "the battlefield is there");
        });
    }
}

TEST_F(Silence, ThatBeginsWhileARankedBattleLoadsEndsInAQuestion) {
    game.Prepare({.rank = 5, .hasArmy = true});
    game.OpenMenu();
    game.TapBattle();
    // The scene's name marks the moment between menu and battle, when neither of them is there to
    // handle the silence.
    player.WaitUntil([] { return Scenes::active().name() == "Loading"; }, "the battle loads");
    game.Silence(true);
    WaitFor(Texts::Retry());
    game.Silence(false);
    player.Tap(Texts::Retry());
    game.WaitForScene("MainMenu");
}

TEST_F(Silence, InARankedBattleNothingIsLostButTheBattle) {
    game.Prepare({.rank = 5, .cash = 1'000});
    // Gives the player medals at the service before the menu opens, so that a defeat has something
    // to take away.
    ServiceStore().Run("UPDATE players SET medals = 20, all_medals = 20 WHERE id = ?", {Own().userId()});
    game.OpenMenu();
    for (const bool wins : {false, true}) {
        SCOPED_TRACE(wins ? "after the victory" : "in the battle");
        const int medals = Own().medals();
        const int64_t cash = Cash();
        hour.GoToBattle();
        player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight is on");
        game.Silence(true);
        const double silentSince = player.clock.runningSeconds;
        if (wins) {
            // Lifted first, so that the protection can't keep Kill from ending the battle.
            ActorManager::mainEnemy()->health()->invincible = false;
            ActorManager::mainEnemy()->health()->Kill();
        } else {
            player.WaitUntil([] { return !BattleManager::battleEnable; }, "the battle is forfeited");
        }
        WaitFor(Texts::Retry());
        // Each wait above has its own fifty seconds, so two in a row could take a hundred. This
        // checks them together, from the start of the silence to the question.
        EXPECT_LE(player.clock.runningSeconds - silentSince, Longest);
        game.Silence(false);
        player.Tap(Texts::Retry());
        game.WaitForScene("MainMenu");
        // Both values are added to the old count, so the one for a defeat carries its own sign.
        const int change = wins ? GameBoard::battleWinMedalReward : GameBoard::battleLoseMedalReward;
        EXPECT_EQ(Own().medals(), medals + change);
        EXPECT_GE(Cash(), cash);
        // The game's count alone could be right while the result never arrived. The service must
        // have stored the same medals and must have closed the battle.
        EXPECT_EQ(AtService("medals"), Own().medals());
        EXPECT_EQ(AtService("in_battle"), 0);
        player.Tap("Result page/Continue");
        // Brings the player back for the second round, which starts from the medals and cash left
        // by the first.
        hour.GoHome();
    }
}
