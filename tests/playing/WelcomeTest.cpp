// Tests the dialogs that welcome a player who comes back.
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Notifications.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/UniversalTime.h"
#include "game/app/AppNotificationManager.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/menus/welcome/WelcomeDialogs.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;
using ServerControl::AppVersionManager;

namespace {

using Screens = std::vector<std::string>;

// A minute more than 24 hours, 86,460 seconds, so that each sleep surely passes the end of a full
// day.
constexpr double Day = 24 * 3600 + 60;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
StartUpDialogs& Chain() { return *Menu().startUpDialogs; }
UserInfo& Info() { return *SaveGame::profile().playerInfo(); }
// Signed, so that a balance below the amount that a test subtracts gives a negative difference and
// doesn't wrap to a huge number.
int64_t Owned(CurrencyType currency) { return GameDatabase::instance()->GetCurrencyCount(currency); }

// Shares the ways of a returning player between the tests and the tour. A visit is prepared,
// opened with Arrive, and gone through with TakeAll. Visits that have to be remembered run inside
// InAnEarlierRun and end with GameSaver::SaveNow and a wait of two seconds, which gives the save
// time to finish before the run ends.
template <class Base>
class Welcomed : public Base {
protected:
    using Base::game;
    using Base::player;

    // The player has an e-mail address, so the game doesn't offer him the cloud save.
    void Prepare() {
        game.Prepare({.rank = 10});
        SaveGame::profile().email = "commander@example.com";
    }

    void BuyDailyGoldAndLeave() {
        game.InAnEarlierRun([&] {
            Prepare();
            DailyGoldEntity::instance()->Bought();
            GameSaver::SaveNow(true);
            player.Wait(2);
        });
    }

    // Opens the menu as the first one after a start, with its dialogs.
    void Arrive() {
        // Has to be set before the menu opens. Tests that call OpenMenu without it get a menu that
        // doesn't greet by itself.
        game.greets = true;
        game.OpenMenu();
    }

    // Accepts everything that is offered. Returns the names of the screens in the order in which they appeared.
    Screens TakeAll() {
        // Lists for each screen the controls to tap, in order. A screen that isn't listed makes
        // at() throw, so an unexpected dialog fails the test. For the rating, "Do not ask" is
        // ticked before "Later" closes it.
        const std::map<std::string, std::vector<std::string>> taps = {
            {"Welcome back", {"Welcome back/Claim"}},
            {"Daily rewards page", {"Daily rewards page/Claim"}},
            {"Transaction", {"Transaction/Ok"}},
            {"Daily warcards", {"Card 1", "Card 2"}},
            {"Opened pack", {"Card 1", "Card 2", "Card 3", "Card 6", "Card 7", "Continue"}},
            {"Black market suggestion", {"Black market suggestion/Later"}},
            {"Rating", {"Do not ask", "Rating/Later"}},
        };
        // The daily rewards are a page and not a dialog, so they count only while their "Claim"
        // can be seen. Otherwise any page at rest under the dialogs would look like a greeting.
        const auto top = [&]() -> const Framework::BasePage* {
            if (Menu().topDialog()) return Menu().topDialog();
            return player.Sees("Daily rewards page/Claim") ? Menu().topPage() : nullptr;
        };
        Screens seen;
        while (true) {
            // Between two screens there may be none for a while, so an empty top alone doesn't end
            // the loop; the chain must also have finished.
            player.WaitUntil([&] { return top() || !Chain().isShowingDialogs(); }, "the greeting goes on");
            const Framework::BasePage* shown = top();
            if (!shown) return seen;
            const std::string name = shown->object().name;
            // Left out of the list but still tapped away below, or it would block the screens
            // after it.
            if (shown != Chain().blackMarketDialog.get()) seen.push_back(name); // the black market appears at random
            for (const std::string& control : taps.at(name)) player.Tap(control);
            // Without this wait the loop could meet the closing screen again and list it twice.
            player.WaitUntil([&] { return top() != shown; }, name + " has gone");
        }
    }

    Screens TakeAllAfterASeason() {
        ServiceState::isServerBusy = true;
        player.Frame();
        // Waits for the chain to start. TakeAll would otherwise find nothing on top and no chain
        // running, and return an empty list at once.
        player.WaitUntil([] { return Chain().isShowingDialogs(); }, "the service is free again");
        return TakeAll();
    }

    void InviteAFriend() {
        // Two calls are needed, one after the other: the first gives the friend an id of his own,
        // the second reports the invitation. That one is built with the player's id, and its
        // sender is then replaced by the friend.
        ZubClient::RequestNewId friendsId;
        player.WaitUntil([&] { return friendsId.done(); }, "the friend has signed up");
        ZubClient::ReportInvite call(SaveGame::profile().userId());
        call.request.userId = friendsId.result();
        player.WaitUntil([&] { return call.done(); }, "the friend has entered the code");
        ASSERT_TRUE(call.success() && call.result());
    }
};

constexpr double CallSeconds = 0.3; // how long each call to the service takes

// The player leaves the game for a while: he only looks at another window, or puts the phone away. Then the calls that
// are under way are lost.
struct Absence {
    enum class Kind { Glance, Sleep } kind;
    double moment, seconds;

    // Meant to be called after each frame, with the seconds since the start. The two flags make
    // each step happen once, so an Absence serves for one start only.
    void Follow(TestGame& game, Player& player, double now) {
        Engine::World& world = Engine::World::Current();
        if (kind == Kind::Glance) {
            // The flag is set inside the argument, so this reports a lost focus, false, exactly
            // once. The line below reports its return in the same way.
            if (now >= moment && !isAway) world.NotifyFocus(!(isAway = true));
            if (now >= moment + seconds && !isBack) world.NotifyFocus(isBack = true);
            return;
        }
        if (isBack) return;
        // A call takes CallSeconds, so those begun in that span before the sleep can't have been
        // answered when it begins. For a sleep at 2.1 seconds the silence starts at 1.8.
        if (now >= moment - CallSeconds) game.Silence(true, false);
        if (now < moment) return;
        isBack = true;
        game.Silence(false);
        world.NotifyPause(true);
        // The clock moves between pause and return, so the game finds on waking that the time has
        // passed. The frame after it then spans the whole absence.
        player.clock.Advance(seconds);
        world.NotifyPause(false);
        world.RunFrame(seconds, 1.0 / 3);
    }

    bool isAway = false, isBack = false;
};

using WelcomeTest = Welcomed<GameTest>;
using WelcomeTour = Welcomed<GameTour>;
TOUR(WelcomeTour);

} // namespace

TEST_P(WelcomeTour, AllDialogs) {
    Prepare();
    game.OpenMenu();
    for (const bool isGift : {true, false}) {
        // The dialogs are opened directly, as this menu was opened without its greeting and the
        // chain won't show them by itself.
        isGift ? Chain().welcomBack->Give() : Chain().blackMarketDialog->ShowDialog();
        player.Look(isGift ? "Welcome back" : "Black market suggestion");
        player.PressBack();
        player.Wait(1);
    }
    Chain().rateDialog->ShowRating();
    player.Look("Rating");
}

TEST_P(WelcomeTour, ANewVersionTellsOnceWhatIsNew) {
    Prepare();
    // One version behind the present one makes the news due; showing them must record the present
    // version, so they don't come again.
    PrefsData::viewedVersionInfo = AppVersionManager::currentVersion() - 1;
    Arrive();
    player.WaitUntil([] { return Menu().topDialog() == Chain().versionInfo.get(); }, "the news are shown");
    player.Look("What is new");
    EXPECT_EQ(PrefsData::viewedVersionInfo(), AppVersionManager::currentVersion());
}

TEST_F(WelcomeTest, WhoWasAwayForDaysGetsEachGiftOnceAndInOrder) {
    BuyDailyGoldAndLeave();
    game.Sleep(3 * Day);
    game.InAnEarlierRun([&] {
        Arrive();
        EXPECT_EQ(TakeAll(), (Screens{"Welcome back", "Daily rewards page", "Transaction", "Daily warcards"}));
        // Once two daily portions of gold are taken off, between 20 and 35 must remain. In the
        // same way the cash beyond the first daily reward must lie between 4,000 and 9,000.
        EXPECT_NEAR(Owned(CurrencyType::Gold) - 2 * DailyGoldEntity::GoldPerDay, 27.5, 7.5);
        EXPECT_NEAR(Owned(CurrencyType::Cash) - DailyRewards::GetReward(1).value1, 6'500, 2'500);
        EXPECT_TRUE(Info().vip().enable());
        GameSaver::SaveNow(true);
        player.Wait(2);
    });

    Arrive();
    // The second visit comes with no sleep in between, so every gift has been claimed and the
    // chain must end without a screen.
    EXPECT_EQ(TakeAll(), Screens{});
}

TEST_F(WelcomeTest, WhoseGameIsKilledBeforeTheWelcomeGetsItTheNextTime) {
    game.InAnEarlierRun([&] { Prepare(); });
    game.Sleep(3 * Day);
    game.InAnEarlierRun(
        [&] {
            game.greets = true;
            game.OpenMenu();
            // Reached only if OpenMenu returns, which means that the run wasn't ended in time.
            FAIL() << "the menu has come to rest";
        },
        [] {
            // The run is ended as soon as this function returns true. It does so once the menu
            // exists, and saves just before, so the next run starts from a state in which the
            // welcome was due but never seen.
            const bool isInMenu = GameMainMenu::instance();
            if (isInMenu) SaveGame::myInstance()->Save(false);
            return isInMenu;
        });
    for (const bool isFirst : {true, false}) {
        game.InAnEarlierRun([&] {
            Arrive();
            player.Wait(1);
            EXPECT_EQ(player.Sees("Welcome back"), isFirst);
            // No button is tapped in these runs, yet the gold must be there in both, while the
            // welcome appears only in the first.
            EXPECT_GT(Owned(CurrencyType::Gold), 0);
        });
    }
}

TEST_F(WelcomeTest, EachDayOfAWeekPaysItsRewardAndItsGoldOnce) {
    BuyDailyGoldAndLeave();
    for (int day = 1; day <= 7; ++day) {
        game.Sleep(Day);
        for (const bool isFirstVisit : {true, false}) {
            if (day == 7 && !isFirstVisit) break; // the next seven days begin at once
            SCOPED_TRACE(testing::Message() << "day " << day << (isFirstVisit ? "" : ", again"));
            game.InAnEarlierRun([&] {
                Arrive();
                const Screens seen = TakeAll();
                // The bool counts as 1 or 0: one page of rewards on the first visit of a day, none
                // on the second.
                EXPECT_EQ(std::ranges::count(seen, "Daily rewards page"), isFirstVisit);
                EXPECT_EQ(seen.empty(), !isFirstVisit);
                // The remainder returns to 0 when the last reward of the round has been taken,
                // while the claimed day of the gold simply counts on.
                EXPECT_EQ(Info().claimedDayR(), day % DailyRewards::rewardCount());
                EXPECT_EQ(DailyGoldEntity::instance()->claimedDay(), day);
                GameSaver::SaveNow(true);
                player.Wait(2);
            });
        }
    }
}

TEST_F(WelcomeTest, WhoLooksAtAnotherAppDuringTheStartMissesNothing) {
    const auto arrive = [&](const Absence& absence) {
        // Every absence gets a world of its own, so no start can profit from what an earlier one
        // has claimed.
        return game.InAnotherWorld([&] {
            BuyDailyGoldAndLeave();
            player.clock.Advance(3 * Day);
            player.patience = 40;
            game.beforeCall = [&](const std::string& call) { game.Delay(call, CallSeconds); };
            std::string seen;
            // The lambda owns a copy of the absence and must be mutable, because Follow sets the
            // flags in it. The start time is taken once, here, so the moments count from before
            // the menu opens.
            player.afterFrame = [&, absence = absence, start = player.clock.runningSeconds]() mutable {
                absence.Follow(game, player, player.clock.runningSeconds - start);
                if (!ServiceState::isConnectionFine && seen.empty()) seen = "No connection, ";
            };
            try {
                Arrive();
                for (const std::string& screen : TakeAll()) seen += screen + ", ";
            } catch (const Stuck& stuck) {
                return seen + stuck.what();
            }
            return seen + std::to_string(DailyGoldEntity::instance()->claimedDay());
        });
    };
    const std::string usual = "Welcome back, Daily rewards page, Transaction, Daily warcards, 3";
    // The coarse step tries 13 moments, from 0.4 to 20.8 seconds, each with a glance and a sleep.
    // A sweep tries one every 0.2 seconds.
    const double step = Sweeps() ? 0.2 : 1.7;
    for (double moment = 0.4; moment < 22; moment += step) {
        EXPECT_EQ(arrive({Absence::Kind::Glance, moment, 0.5}), usual) << "a glance after " << moment << " s";
        EXPECT_EQ(arrive({Absence::Kind::Sleep, moment, 200}), usual) << "a sleep after " << moment << " s";
    }
}

TEST_F(WelcomeTest, WhoComesBackToAnOpenGameGoesOnWhereHeWas) {
    BuyDailyGoldAndLeave();
    Arrive();
    TakeAll();
    const int64_t gold = Owned(CurrencyType::Gold), market = SaveGame::profile().blackMarketStartTime();
    const int uploads = game.CountOf("SavePlayerData");
    game.Sleep(4 * Day);
    // Looks every second for a minute, since a greeting that came late or only for a moment would
    // be missed by a single look at the end.
    for (int second = 0; second < 60; ++second) {
        player.Wait(1);
        ASSERT_TRUE(Menu().isAtRestOn(Menu().startPage.get()) && !Menu().disableScreen->active()) << second;
    }
    EXPECT_EQ(Owned(CurrencyType::Gold), gold);
    EXPECT_EQ(SaveGame::profile().blackMarketStartTime(), market);
    EXPECT_EQ(game.CountOf("SavePlayerData"), uploads) << "he may have played on another device";
    const auto& reminder = Engine::Notifications::all().at(AppNotificationManager::RemindBackToGame1_ID);
    // The reminder must lie 24 hours from now, after the sleep, with six minutes of tolerance.
    EXPECT_NEAR((reminder.fireTime - Engine::DeviceClock::localNow()).totalHours(), 24, 0.1);
}

TEST_F(WelcomeTest, WhoGoesOnWhileTheServiceIsSlowIsGreetedOnTheMainPageAndWelcomedOnce) {
    game.InAnEarlierRun([&] {
        Prepare();
        GameSaver::SaveNow(true);
        player.Wait(2);
    });
    game.Sleep(3 * Day);
    game.beforeCall = [&](const std::string& call) {
        // Only the call made from the menu is slow. It takes 8 seconds, which leaves the player
        // time to go to the store before the rewards arrive.
        if (call == "GetRewards" && GameMainMenu::instance()) game.Delay(call, 8);
    };
    Arrive();
    player.Tap("Welcome back/Claim");
    player.Tap("Store");
    // Without this the test could pass although the answer had come before he left the main page.
    ASSERT_TRUE(Chain().isLoadingRewards());
    player.WaitUntil([] { return !Chain().isLoadingRewards(); }, "the service has answered");
    player.Wait(3);
    EXPECT_EQ(Menu().topPage()->object().name, "Store page");

    game.beforeCall = {};
    Engine::Scenes::Load("MainMenu"); // opens the menu as after a battle
    player.Wait(3.5);
    // "Welcome back" was claimed in the first menu and must not return; the greetings that were
    // held back in the store come now.
    EXPECT_EQ(TakeAll(), (Screens{"Daily rewards page", "Daily warcards"}));
}

TEST_F(WelcomeTest, AnInvitedFriendPaysOnceAlsoAfterTheLineHasFailed) {
    Prepare();
    game.OpenMenu();
    InviteAFriend();
    // The two calls fail in turn, the fetching of the reward and the report that it was taken.
    // Neither round may show a payment, or the friend would be paid for again later.
    for (const char* failing : {"GetRewards", "RewardsTaked"}) {
        game.Fail(failing);
        EXPECT_EQ(TakeAllAfterASeason(), Screens{}) << failing;
    }
    EXPECT_EQ(TakeAllAfterASeason(), Screens{"Transaction"});
    EXPECT_EQ(TakeAllAfterASeason(), Screens{});
    // Exactly one reward in all, after two failed rounds, one that paid and one that had nothing
    // left.
    EXPECT_EQ(Owned(CurrencyType::Gold), GameDatabase::instance()->inviteFrinedReward);
}

// The game claims a reward when it starts. It asks for more before it has paid that one, so both must be paid.
TEST_F(WelcomeTest, TwoInvitedFriendsPayTwice) {
    Prepare();
    game.OpenMenu();
    Info().rewards()->SetInviteReward(1);
    InviteAFriend();
    for (int friends = 1; friends <= 2; ++friends) {
        EXPECT_EQ(TakeAllAfterASeason(), Screens{"Transaction"});
        // One reward after the first round and two after the second, so neither is lost or paid
        // double.
        EXPECT_EQ(Owned(CurrencyType::Gold), friends * GameDatabase::instance()->inviteFrinedReward);
    }
}

TEST_F(WelcomeTest, TheNinthWinAsksForARatingUntilHeForbidsIt) {
    Prepare();
    // Nine battles and a battle just won are set by hand, so the rating is due at the next
    // arrival.
    Info().stats.totalBattles = 9;
    GameBoard::instance()->results.isLocalPlayerWon = true;
    GameSaver::SaveNow(true);
    player.Wait(2);
    Arrive();
    EXPECT_EQ(TakeAll(), (Screens{"Rating"}));
    EXPECT_EQ(SaveGame::profile().rateIndex(), 1);
    Arrive();
    // The battles and the win are unchanged, so only the ticked "Do not ask" from the first
    // arrival can keep the rating away.
    EXPECT_EQ(TakeAll(), Screens{});
}

} // namespace Olvex::Testing
