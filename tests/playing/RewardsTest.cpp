// Tests achievements, assignments and daily rewards on their screens.
#include "framework/core/UniversalTime.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/goals/achievements/AchievementEntity.h"
#include "game/database/goals/achievements/AchievementKinds.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/menus/rewards/AchievementsTab.h"
#include "game/menus/rewards/AssignmentsDialog.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;

namespace {

// A full day plus one minute, 86,460 seconds, so that a sleep of this length surely passes the
// 24-hour mark. The tests subtract from it to land just short of that mark.
constexpr double Day = 24 * 3600 + 60;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
Assignments& Tasks() { return *Assignments::instance(); }
int64_t Owned(CurrencyType currency) { return GameDatabase::instance()->GetCurrencyCount(currency); }
// Raises the count exactly to the target but doesn't claim. Paying out is left to a tap or to a
// call of Claim().
void Complete(AssignmentEntity* assignment) { assignment->setCount(assignment->conditionCount()); }

// Adds the shared steps to either fixture, GameTest for the checks and GameTour for the screens.
// Because Base is a template parameter, its members aren't found by their bare names, so the using
// declarations are needed.
template <class Base>
class Rewarded : public Base {
protected:
    using Base::game;
    using Base::player;

    // With false the player is still on the starter assignments, with true he has the normal ones.
    // The profile is changed after Prepare and before OpenMenu, so that the menu comes up with
    // this state.
    void Open(bool pastStarters) {
        game.Prepare({.rank = 10});
        SaveGame::profile().playerInfo()->starterClaimed = pastStarters;
        // The player has played before this run, so his daily rewards have already begun.
        SaveGame::profile().bootcamp = BootcampState::None;
        DailyRewards::instance()->Started();
        game.OpenMenu();
    }

    // Must begin on the main page, with a reward ready. It returns only when the start page is at
    // rest again, so the next tap of a test can't fall into the page change.
    void ClaimDay() {
        player.Tap("Daily rewards");
        player.Tap("Daily rewards page/Claim");
        player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "the page has left");
    }
};

using RewardsTest = Rewarded<GameTest>;
using RewardsTour = Rewarded<GameTour>;
TOUR(RewardsTour);

} // namespace

TEST_P(RewardsTour, AllScreens) {
    Open(false);
    Complete(Tasks().ActiveStarter());
    player.Look("Main");
    player.Tap("Assignments");
    player.Look("Starter");
    player.Tap("Assignments dialog/Ok");

    // The menu stays open here. Setting the flag between two openings of the dialog is enough to
    // get from the starter view to the normal one.
    SaveGame::profile().playerInfo()->starterClaimed = true;
    SaveGame::profile().assignmentPoints = 50;
    Complete(Tasks().GetActive(0));
    // GetActive is asked again on each turn, because skipping takes the previous assignment out of
    // the slot.
    for (int turn = 0; turn < 2; ++turn) Tasks().Skip(Tasks().GetActive(2));
    player.Tap("Assignments");
    player.Look("Normal");
    // At 50 points, closing the dialog pays the mega reward and brings up its window. Going down
    // to 20 first lets Ok lead straight back to the main page.
    SaveGame::profile().assignmentPoints = 20;
    player.Tap("Assignments dialog/Ok");

    player.Tap("Daily rewards");
    player.Look("Daily");
    player.Tap("Daily rewards page/Back");
    SaveGame::profile().playerInfo()->claimedDayR = 3;
    SaveGame::profile().continuousDR = false;
    player.Tap("Daily rewards");
    player.Look("Daily, claimed and lost");
    player.Tap("Daily rewards page/Back");
    player.Tap("Store");
    player.Tap("Daily gold offer");
    player.Look("Daily gold");
}

TEST_F(RewardsTest, AnAchievementKeepsItsPlaceAndPaysOnceForEachLevel) {
    Open(true);
    AchievementEntity& last = **std::prev(Achievements::instance()->end());
    // Copied before the claim, because claiming raises the level and the later check needs the
    // price of the level that was paid.
    const Price reward = last.reward();
    last.setCount(last.conditionCount());
    player.Tap("Profile");
    player.Tap("Achievements");
    AchievementItem& row = *Menu().object().FindAllBelow<AchievementItem>().back();
    // The last achievement can now be claimed, yet its row must still be the last one on the tab.
    EXPECT_EQ(row.entity(), &last);
    player.Tap(last.object().name + "/Claim");
    row.GetReward(); // acts as a second tap; nothing more is paid
    player.Tap("Transaction/Ok");
    // Compares the whole balance, not a difference, so it relies on Open leaving none of this
    // currency. A second payment would show as twice the count.
    EXPECT_EQ(Owned(reward.currency), reward.count);
    EXPECT_EQ(last.upgrade().currentLevel(), 1);
    EXPECT_FALSE(player.Sees(last.object().name + "/Claim"));
    EXPECT_NO_THROW(row.object().MakeChild().Add<AchievementItem>().Rebuild()) << "it has no achievement yet";
}

TEST_F(RewardsTest, AssignmentsComeBeforeSomeBattlesAndThenLeadOn) {
    Open(true);
    int reminders = 0;
    for (int search = 0; search < 5; ++search) { // one search for each of his dogtags
        player.Tap("Main page/Battle");
        if (Menu().topDialog()) {
            ++reminders;
            player.Tap("Assignments dialog/Ok");
        }
        // Both ways must end here: directly after the tap, or after Ok in the reminder.
        player.WaitUntil([] { return Menu().topPage() == Menu().findOpponent.get(); }, "the search is on");
        game.OpenMenu();
    }
    // Which of the searches brings the reminder is left open. One to four out of five pass; none
    // or all five fail.
    EXPECT_GT(reminders, 0);
    EXPECT_LT(reminders, 5);
}

TEST_F(RewardsTest, WithoutAssignmentsNothingComesBeforeABattle) {
    Open(true);
    // One skip isn't enough, since another assignment can move into the slot. GetActive returns
    // null once the slot has none left, and that ends the inner loop.
    for (int slot = 0; slot < Assignments::SlotCount; ++slot) {
        while (AssignmentEntity* left = Tasks().GetActive(slot)) Tasks().Skip(left);
    }
    for (int search = 0; search < 5; ++search) {
        player.Tap("Main page/Battle");
        // Gives a dialog half a second to appear, so that the check below doesn't pass merely by
        // being early.
        player.Wait(0.5);
        ASSERT_FALSE(Menu().topDialog()) << search;
        game.OpenMenu();
    }
}

TEST_F(RewardsTest, AnAssignmentIsClaimedOnceAndTheMegaRewardPaidOnClosing) {
    Open(true);
    AssignmentEntity& first = *Tasks().GetActive(0);
    Complete(&first);
    // Leaves exactly this assignment's points missing. If it were worth 10, the count would start
    // at 40 and the claim would bring it to 50, where the mega reward is due.
    SaveGame::profile().assignmentPoints = 50 - first.assignPoints;
    player.Tap("Assignments");
    player.Tap("Assignment 1/Claim");
    // Acts as a second tap; nothing more is paid.
    Menu().object().FindBelow<AssignmentsDialog>()->normal->items[0]->Claim();
    player.Tap("Transaction/Ok");
    EXPECT_EQ(Owned(first.reward.currency), first.reward2());
    EXPECT_EQ(SaveGame::profile().assignmentPoints(), 50) << "nothing is paid while the dialog is only covered";

    player.Wait(1);
    player.PressBack();
    // Read after the dialog has closed but before the reward is accepted, so that the first
    // assignment's own payment doesn't count in the differences below.
    const int64_t cash = Owned(CurrencyType::Cash), gold = Owned(CurrencyType::Gold);
    player.Tap(Texts::Get());
    // The reward varies, so ranges are checked: 70,000 to 120,000 cash, and 100.5 to 150.5 gold,
    // which for whole numbers means 101 to 150.
    EXPECT_NEAR(Owned(CurrencyType::Cash) - cash, 95'000, 25'000);
    EXPECT_NEAR(Owned(CurrencyType::Gold) - gold, 125.5, 25);
    EXPECT_TRUE(SaveGame::profile().playerInfo()->vip().enable());
    EXPECT_EQ(SaveGame::profile().assignmentPoints(), 0);
    player.WaitUntil([&] { return player.Sees("Gold Card Pack"); }, "the pack is opened");

    const auto& points = *Achievements::instance()->object().FindBelow<Ach_CompleteAssignments>();
    // Taken after the mega reward has set the profile's points back to 0. The achievement has its
    // own count, which must go on rising from here.
    const int before = points.count();
    AssignmentEntity& next = *Tasks().GetActive(1);
    Complete(&next);
    next.Claim();
    EXPECT_EQ(points.count(), before + next.assignPoints) << "the first one after the reward counts, too";
}

TEST_F(RewardsTest, SkippingAsksAndTheSlotComesBackTheNextDay) {
    Open(true);
    const AssignmentEntity* before = Tasks().GetActive(1);
    player.Tap("Assignments");
    for (const char* answer : {"No", "Yes", "Yes"}) {
        // Each turn checks what the previous answer did. At first and after "No", the old
        // assignment is there and two are available, so both sides are true. After the first "Yes"
        // another one is there and one is left, so both are false. The line after the loop checks
        // the second "Yes".
        EXPECT_EQ(Tasks().GetActive(1) == before, Tasks().GetNumberOfAvailableInSlot(1) == 2);
        player.Tap("Assignment 2/Skip");
        player.Tap(answer);
        player.Wait(1);
    }
    EXPECT_FALSE(player.Sees("Assignment 2/Description"));
    game.Sleep(Day);
    player.WaitUntil([&] { return player.Sees("Assignment 2/Description"); }, "the slot is open again");
}

TEST_F(RewardsTest, AFinishedStarterKeepsItsTickWhileTheNextGoesOn) {
    Open(false);
    // Claims directly, without the dialog and without filling the count first. ActiveStarter()
    // then returns the next link of the chain, so the line after the tap changes a different
    // assignment.
    Tasks().ActiveStarter()->Claim();
    player.Tap("Transaction/Ok");
    Tasks().ActiveStarter()->setCount(1);
    player.Tap("Assignments");
    const auto& chain = Menu().object().FindBelow<AssignmentsDialog>()->starter->parts;
    EXPECT_TRUE(chain[0]->completedSign->active());
    EXPECT_FALSE(chain[1]->completedSign->active());
}

TEST_F(RewardsTest, TheLastStarterBringsTheirRewardOnce) {
    Open(false);
    // While the starters run, this field counts the finished ones. One less than the total makes
    // the active starter the last; with a total of 8, for example, 7 would be stored.
    SaveGame::profile().assignmentPoints = Tasks().starterTotalCount() - 1;
    Complete(Tasks().ActiveStarter());
    player.Tap("Assignments");
    player.Tap("Starter/Claim");
    player.Tap("Transaction/Ok");
    player.Tap(Texts::Get());
    EXPECT_EQ(Owned(CurrencyType::Cash), 1'500 + Tasks().starterRewardMoney);
    EXPECT_TRUE(Tasks().starterRewardWeapon->isBought());
    EXPECT_FALSE(Tasks().starterRewardHelmet->isLocked());
    EXPECT_TRUE(SaveGame::profile().healthPW().enable());
    // The end of the starters must also open the normal assignments, hence the check of slot 0
    // that follows.
    EXPECT_FALSE(Tasks().isStarter());
    EXPECT_TRUE(Tasks().GetActive(0)->isActive());
}

TEST_F(RewardsTest, EachDayPaysOnceAndAGapCostsTheLastThree) {
    Open(true);
    ClaimDay();
    EXPECT_EQ(Owned(CurrencyType::Cash), 2'000);
    player.Tap("Daily rewards");
    player.Wait(1);
    EXPECT_FALSE(player.Sees("Daily rewards page/Claim"));
    game.Sleep(Day);
    // ClaimDay can't be used here, because the page stayed open overnight. The button has to
    // appear on it without the page being opened again.
    player.Tap("Daily rewards page/Claim");
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "the page has left");

    // Three days without a claim break the series after its second day. The claims after the gap
    // are the third, the fourth and then the first of a new cycle.
    game.Sleep(3 * Day);
    ClaimDay();
    EXPECT_EQ(Owned(CurrencyType::Gold), 10);
    game.Sleep(Day);
    ClaimDay();
    game.Sleep(Day);
    ClaimDay();
    EXPECT_EQ(SaveGame::profile().playerInfo()->claimedDayR(), 1) << "the cycle has begun anew";
    // Twice the 2,000 of a first day. The three claims between the two first days have added no
    // cash.
    EXPECT_EQ(Owned(CurrencyType::Cash), 4'000);
}

TEST_F(RewardsTest, ADaysRewardAppearsOnAnOpenPageOnceTheTimeIsKnown) {
    Open(true);
    ClaimDay();
    const auto isWaiting = [&] { return player.Read("Daily rewards") == "!"; };
    EXPECT_FALSE(isWaiting());
    // The answer with the time now takes three seconds. After one second the mark must still be
    // missing, although the day has already passed.
    game.Delay("Time", 3);
    game.Sleep(Day);
    player.Wait(1);
    EXPECT_FALSE(isWaiting());
    player.WaitUntil(isWaiting, "the main page has noticed the next day");
    ClaimDay();

    player.Tap("Daily rewards");
    player.Wait(1);
    game.Delay("Time", 3);
    // This is 86,398 seconds, two short of 24 hours. With the waits around it the day is over, but
    // after 2.5 seconds the delayed answer with the time is still out, so nothing may be claimed
    // yet.
    game.Sleep(Day - 62);
    player.Wait(2.5);
    EXPECT_FALSE(player.Sees("Daily rewards page/Claim"));
    player.Tap("Daily rewards page/Claim");
    player.WaitUntil([] { return Menu().isAtRestOn(Menu().startPage.get()); }, "the page has left");

    // Moves the last claim to 86,395 seconds ago, which leaves five seconds of the day. After two
    // of them the mark must be missing, and then it must appear without any sleep or tap.
    SaveGame::profile().playerInfo()->drClaimedTime =
        (Framework::UniversalTime::now() - Engine::TimeSpan::FromSeconds(Day - 65)).toBinary();
    player.Wait(2);
    EXPECT_FALSE(isWaiting());
    player.WaitUntil(isWaiting, "the day has come while he looks on");
}

TEST_F(RewardsTest, AssignmentsThatComeBackOverNightCountAtOnce) {
    Open(true);
    // The slot holds two assignments, so two skips empty it. They bypass the dialog, so the short
    // view on the main page has to follow by itself.
    for (int turn = 0; turn < 2; ++turn) Tasks().Skip(Tasks().GetActive(1));
    const auto& onMainPage = Menu().object().FindBelow<NormalAssignmentsShortView>()->items[1]->object();
    EXPECT_FALSE(onMainPage.active());
    game.Sleep(Day);
    player.Wait(1);
    EXPECT_TRUE(onMainPage.active());
    EXPECT_TRUE(Tasks().GetActive(1)->isActive());
}

TEST_F(RewardsTest, DailyGoldIsBoughtOnceForARun) {
    Open(true);
    player.Tap("Store");
    player.Tap("Daily gold offer");
    player.Tap("Daily gold dialog/Buy");
    player.Tap("Transaction/Ok");
    player.Tap("Daily gold offer");
    player.Wait(1);
    EXPECT_FALSE(Menu().topDialog());
    EXPECT_TRUE(player.Sees(Texts::DailyGoldActive()));
    // The first day's gold comes with the purchase. A second purchase would double this balance.
    EXPECT_EQ(Owned(CurrencyType::Gold), DailyGoldEntity::GoldPerDay);
}

} // namespace Olvex::Testing
