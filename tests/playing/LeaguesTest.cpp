// Tests the league page and the ends of seasons.
#include "engine/canvas/text/Label.h"
#include "engine/storage/Files.h"
#include "framework/text/Format.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/menus/leagues/SeasonEnds.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/wire/LeagueDesc.h"
#include "game/wire/service/RewardRecords.h"
#include "servers/web/Database.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using Zub::Service::DivisionId;
using Zub::Service::LeagueDesc;
using Zub::Service::LeagueId;

namespace {

// Plays the end of a league's season and looks at the league page, through a simulated player and
// with direct edits of the service's database. A shared fixture gives the player a league and
// medals, opens the menu and lets the start-up dialogs run to their end, so that a test begins
// with none in its way. The tours show pages and dialogs to be looked at. The tests let days pass
// or set rewards by hand, then check which dialogs come, in which order, and that a reward is paid
// once.
constexpr double Day = 24 * 3600;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
ServerRewards& Rewards() { return *SaveGame::profile().playerInfo()->rewards(); }
int64_t Owned(CurrencyType currency) { return GameDatabase::instance()->GetCurrencyCount(currency); }

// Gives the same helpers to plain tests and to tours. Base depends on the template parameter, so
// its members are found by their bare names only through the using-declarations below.
template <class Base>
class InALeague : public Base {
protected:
    using Base::game;
    using Base::player;

    // Medals are set in the profile and at the service, the league at the service alone. Prepare
    // has to come first: the user id is taken from the profile, and an UPDATE changes nothing if
    // no row has that id.
    void Open(LeagueId league, int medals) {
        game.Prepare({.rank = 12, .cash = 1'000});
        SaveGame::profile().player()->medals = medals;
        Service().Run("UPDATE players SET league = ?, medals = ?, name = 'Ranger' WHERE id = ?",
                      {league, medals, SaveGame::profile().userId()});
        game.OpenMenu();
        for (int visit = 0; visit < 2; ++visit) { // the first visit loads the league, the second its end
            Menu().startUpDialogs->ShowStartUpDialogs();
            player.WaitUntil([] { return !Menu().startUpDialogs->isShowingDialogs(); }, "the chain is over");
        }
    }

    // Makes a new Database at each call, so that no test holds one while the game sleeps or starts
    // again.
    static Servers::Database Service() { return Servers::Database(Files::persistentFolder() + "/WebService.db"); }

    // Returns the name of the dialog on top, or "" when the chain has ended without another. The
    // top is read anew after the extra half second, so a dialog that closes by itself in that time
    // isn't reported.
    std::string TopDialog() {
        player.WaitUntil([] { return Menu().topDialog() || !Menu().startUpDialogs->isShowingDialogs(); },
                         "the chain goes on");
        player.Wait(0.5);
        return Menu().topDialog() ? Menu().topDialog()->object().name : "";
    }
    // The half second lets the tap take effect before the caller looks for the next button or
    // dialog.
    void Leave(const char* button) {
        player.Tap(button);
        player.Wait(0.5);
    }
};

using LeaguesTest = InALeague<GameTest>;
using LeaguesTour = InALeague<GameTour>;
TOUR(LeaguesTour);

} // namespace

TEST_P(LeaguesTour, ThePageOfARookieAndOfAGoldPlayer) {
    Open(LeagueId::Gold2, 300);
    SaveGame::profile().player()->playerName = std::string(15, 'W'); // no name is wider
    player.Tap("League");
    player.Wait(3);
    player.Look("Page");
    player.Tap("League 10");
    player.Wait(6);
    player.Look("Another league");
}

// The remaining time is longest then: in hours and minutes.
TEST_P(LeaguesTour, TheLastDayOfASeason) {
    Open(LeagueId::Gold2, 300);
    // This is 518,460 seconds: the extra minute takes the game past the full sixth day.
    game.Sleep(6 * Day + 60);
    player.Wait(2);
    player.Look("Last day");
    player.Tap("Main page/League");
    player.Wait(3);
    player.Look("Page on the last day");
}

// Shows the dialogs directly instead of waiting for the chain. Each reward is set before its
// dialog, because Show gets the stored reward through a pointer that is dereferenced here. Taking
// one opens a transaction, which has to be confirmed before the next dialog.
TEST_P(LeaguesTour, TheEndsOfSeasons) {
    Open(LeagueId::Rookie3, 20);
    player.Tap("League");
    player.Wait(9);
    player.Look("Rookie");
    player.Tap("Back");
    player.Wait(1);

    Menu().leagueFinished->Show(LeagueId::Gold1, LeagueId::Elite3);
    player.Look("League");
    Leave("Continue");
    Rewards().SetLeagueReward(LeagueId::Gold2, 4'250, 1);
    Menu().leagueFirstPlace->Show(*Rewards().league());
    player.Look("First place");
    Leave("Take");
    Leave("Transaction/Ok");
    Rewards().SetDivisionReward("1", DivisionId::Division6, DivisionId::Division7, 2, 900, 90, 1'250, "Desert Foxes",
                                34);
    Menu().divisionFinished->Show(*Rewards().division());
    player.Look("Division");
    Leave("Take");
    Leave("Transaction/Ok");
    Rewards().SetDieHardReward({.place = 2, .userReward = 50, .winstreak = 14, .absPlace = 5, .absWinstreak = 9});
    Menu().dieHardFinished->Show(*Rewards().dieHard(), false);
    player.Look("Streaks");
    Leave("Take");
    Leave("Transaction/Ok");
    Menu().dieHardFinished->Show(*SaveGame::profile().playerInfo()->absDieHard(), true);
    player.Look("All streaks");
    // The same dialog serves the season and all times. Here it has to show 5, the absPlace set
    // above, and not 2, the place in the season.
    EXPECT_EQ(Menu().dieHardFinished->place->text(), Framework::Format::Convert(5));
}

// The player is the first of his league, and comes back after the season has ended.
TEST_F(LeaguesTest, TheEndOfASeasonIsToldAndItsRewardPaidOnce) {
    game.InAnEarlierRun([&] {
        Open(LeagueId::Gold2, 50'000);
        GameSaver::SaveNow(true);
        player.Wait(2);
    });
    game.Sleep(8 * Day);
    game.InAnEarlierRun([&] {
        game.OpenMenu();
        // Counted before the dialogs are answered, so that the difference below is what they pay.
        const int64_t cash = Owned(CurrencyType::Cash);
        EXPECT_EQ(TopDialog(), "League finished");
        EXPECT_EQ(LeagueManager::player()->leagueId(), LeagueId::Gold1);
        Leave("Continue");
        EXPECT_EQ(TopDialog(), "First place");
        // Back must not cost him the reward: Take still has to be there afterwards.
        player.PressBack();
        player.Wait(0.5);
        // The place is kept for a second tap, as the button may be gone by name after the first.
        // Together they make a double tap, which must pay once.
        const Vector2 button = player.Find("Take").value();
        player.Tap("Take");
        player.TapAt(button);
        Leave("Transaction/Ok");
        EXPECT_EQ(TopDialog(), "");
        // He has risen to Gold1 by now, but the reward is that of Gold2, where he came first.
        EXPECT_EQ(Owned(CurrencyType::Cash) - cash, LeagueDesc::GetDesc(LeagueId::Gold2)->firstPlaceCashReward);
        GameSaver::SaveNow(true);
        player.Wait(2);
    });
    game.OpenMenu();
    EXPECT_EQ(TopDialog(), "");
}

// The phone sleeps with a page open. The last upload before that is lost, and the first load after it.
TEST_F(LeaguesTest, AnOpenPageFollowsThePlayerIntoTheNextSeason) {
    Open(LeagueId::Gold2, 300);
    for (const auto& [page, next] : {std::pair("Main page", "Gold\u00A0I"), {"League page", "Elite\u00A0III"}}) {
        // The service has the medals that lift him, the profile only 300. The upload fails so that
        // the 50,000 stay in the table.
        Service().Run("UPDATE players SET medals = 50000 WHERE id = ?", {SaveGame::profile().userId()});
        SaveGame::profile().player()->medals = 300;
        game.Fail("SavePlayerData");
        GameSaver::SaveNow(true);
        player.Wait(1);
        game.Fail("LoadPlayerLeague");
        game.Sleep(8 * Day);
        player.Wait(15);
        player.Look(page + std::string(" in the next season"));
        EXPECT_EQ(player.Read(page + std::string("/Own league")), next);
        EXPECT_TRUE(player.Read(page + std::string("/Season watch")).starts_with(Texts::EndsIn())) << page;
        EXPECT_EQ(SaveGame::profile().player()->medals(), 0) << "he would lead with those of the last season";
        // The first round ends on the main page and opens the league page for the second.
        if (!player.Sees("League page")) player.Tap("Main page/League");
        player.Wait(2);
    }
}

// The reload fails, yet the battle must pay what Gold2 pays, and the page must still open.
TEST_F(LeaguesTest, ALeagueThatWasLostOnTheLineStillCounts) {
    Open(LeagueId::Gold2, 300);
    game.Fail("LoadPlayerLeague");
    LeagueManager::player()->Reload();
    player.Wait(1);
    GameBoard::instance()->SimulateABattle(true);
    EXPECT_EQ(GameBoard::instance()->results.leagueCashRewards, LeagueDesc::GetDesc(LeagueId::Gold2)->battleCashReward);
    EXPECT_GT(GameBoard::instance()->results.squadPoints, 0);
    player.Tap("Main page/League");
    player.WaitUntil([&] { return player.Sees("League page/Strip"); }, "the page opens");
}

TEST_F(LeaguesTest, SeasonEndsWaitUntilTheyAreTakenAndPayOnce) {
    Open(LeagueId::Rookie3, 20);
    Rewards().SetDivisionReward("1", DivisionId::Division8, DivisionId::Division8, 9, 0, 0, 12, "Foxes", 3);
    Rewards().SetDieHardReward({.place = 1, .userReward = 100, .winstreak = 5, .absPlace = 9, .absWinstreak = 7});
    Rewards().SetInvasionReward({.place = 2, .userReward = 30});
    const int64_t gold = Owned(CurrencyType::Gold);
    // The second round shows the chain again after everything was taken, and must find it empty.
    for (const bool isFirst : {true, false}) {
        Menu().startUpDialogs->ShowStartUpDialogs();
        if (isFirst) {
            EXPECT_EQ(TopDialog(), "Division finished");
            EXPECT_TRUE(player.Sees("Continue"));
            player.PressBack();
            Leave("Take");
            EXPECT_EQ(TopDialog(), "Invasion finished");
            Leave("Take");
            Leave("Transaction/Ok");
            player.Wait(1); // the dialog about the invasion closes by itself
            EXPECT_EQ(TopDialog(), "Streaks finished");
            Leave("Take");
            Leave("Transaction/Ok");
            EXPECT_EQ(TopDialog(), "Streaks finished") << "that of all times";
            EXPECT_TRUE(player.Sees(Texts::TryHarder()));
            Leave("Take");
        }
        EXPECT_EQ(TopDialog(), "");
        // 100 for the streaks and 30 for the invasion, in both rounds.
        EXPECT_EQ(Owned(CurrencyType::Gold) - gold, 130);
    }
}

} // namespace Olvex::Testing
