// Tests the daily missions, from the main page to their rewards.
#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "framework/core/UniversalTime.h"
#include "framework/presentation/modules/ObjectActiveState.h"
#include "framework/text/Format.h"
#include "game/app/Features.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/menus/missions/DailyMissionDialog.h"
#include "game/menus/missions/DailyMissionsPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/StorePage.h"
#include "game/state/RewardType.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using Framework::UniversalTime;
using enum DailyMissionState;

namespace {

using Mission = DailyMissionData::Mission;

// Plays the daily missions on a day whose rewards are fixed by hand, so that each payment can be
// foretold to the coin. The tests write states, points and dates straight into the profile's
// missions and then let the page find them, or they go through a battle whose end is declared.
// Expected amounts are worked out before the page can pay, and the real ones are read once it lets
// him leave. Tests that need the cooperative or heroic lists switch those features on before the
// day is generated.
DailyMissionData& Day() { return SaveGame::profile().dailyMissions; }
Mission& Solo(size_t index) { return *Day().soloMissions()[index]; }
DailyMissionsPage& Page() { return *DailyMissionsPage::instance(); }
GameMainMenu& Menu() { return *GameMainMenu::instance(); }
// A day's start is kept as a date without a time, so it is compared with the date of now.
bool IsToday() { return Day().startTime() == UniversalTime::now().date(); }
int64_t Xp() { return SaveGame::profile().player()->xp(); }
int64_t Cash() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Cash); }
int64_t Gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }

// All missions but the last are finished. The last one is won, but not yet paid.
void WinUpToTheLast(const DailyMissionData::Missions& missions) {
    for (const auto& mission : missions) mission->state = Finished;
    // Comes after the loop, which has marked this one as finished too. The list must therefore not
    // be empty.
    missions.back()->state = Played;
}

// Gives tours and plain tests the same helpers. A test calls Enlist first, as it prepares the
// player and generates the missions that the others change.
template <class Base>
class OnDuty : public Base {
protected:
    using Base::game;
    using Base::player;

    OnDuty() { player.patience = 30; }

    // The missions give very little experience, so no new rank disturbs the tests.
    void Enlist(int rank = 12) {
        game.Prepare({.rank = rank, .hasArmy = true});
        game.OpenMenu();
        // Generated anew first, because the lines below overwrite parts of what this fills in.
        MissionGenerator::RegenerateMissions(Day());
        for (const auto& mission : Day().soloMissions()) mission->xpReward = 120;
        for (const auto& mission : Day().heroicMissions()) mission->xpReward = 120;
        // Gold, and seven of it, is what the test of the three victories expects after the last
        // one.
        Day().soloRewardType = RewardType::Gold;
        Day().soloReward = 7;
    }

    // Moves the first day of missions 25 hours back, so that more than a whole day has passed
    // since. The points decide whether the heroic gate is open: 30 open it, 29 do not.
    void OpenAllLists(int heroicPoints) {
        SaveGame::profile().playerInfo()->firstDailyGenTime =
            (UniversalTime::now() - TimeSpan::FromHours(25)).toBinary();
        Day().heroicPoint = heroicPoints;
    }

    // Starts on the missions page, and ends when the result page has shown everything.
    void Fight(const std::string& row, bool wins) {
        player.Tap(row + "/Play");
        player.Tap("Mission dialog/Start");
        // Waits for both, as the manager may be there before the battle has been enabled.
        player.WaitUntil([] { return DailyMissionManager::instance() && BattleManager::battleEnable; }, "it begins");
        EXPECT_EQ(SceneLoader::battleScene(), BattleManager::dailyMission->scene());
        // Declares the outcome at once instead of fighting for it.
        DailyMissionManager::instance()->End(wins);
        game.WaitForScene("MainMenu");
        WaitToSee("Daily next");
    }

    void WaitToSee(const std::string& what) {
        player.WaitUntil([&] { return player.Sees(what); }, what + " is seen");
    }
    // To be called before money or states are read: as long as the page refuses to be left, it may
    // still be paying.
    void WaitForLeave() {
        player.WaitUntil([] { return Menu().isAtRestOn(&Page()) && Page().AllowBack(); }, "he may leave");
    }
};

using MissionsTour = OnDuty<GameTour>;
TOUR(MissionsTour);
using Missions = OnDuty<GameTest>;

} // namespace

TEST_P(MissionsTour, TheDayAndAMission) {
    Enlist(40);
    // The first mission is done and the second open, so the picture shows both states and there is
    // one to play.
    Solo(0).state = Finished;
    Solo(0).cashReward = Solo(0).xpReward = 0;
    Solo(1).state = Open;
    player.Tap("Missions");
    player.Look("Day");
    player.Tap("Mission 2/Play");
    player.Look("Dialog");
}

TEST_P(MissionsTour, AllThreeLists) {
    // Set before Enlist, which opens the menu and generates the missions.
    Features::coop = Features::heroicDailyMissions = true;
    Enlist(40);
    Solo(0).xpReward = 330'000;
    OpenAllLists(30);
    player.Tap("Missions");
    player.Look("Lists");
    player.Tap("Heroic gate/Heroic");
    player.Look("Heroic");
}

TEST_F(Missions, OpenAtRankFive) {
    // The highest rank that is still locked out. The tap must then open no page.
    game.Prepare({.rank = 4});
    game.OpenMenu();
    player.Tap("Missions");
    player.Look("Locked");
    EXPECT_TRUE(player.Sees("Missions/Lock"));
    EXPECT_FALSE(Page().isInStack());
}

TEST_F(Missions, ThreeVictoriesPayEachMissionAndTheDaysRewardOnce) {
    Enlist(5);
    player.Tap("Missions");
    for (size_t i = 0; i < 3; ++i) {
        Fight("Solo/Mission " + std::to_string(i + 1), true);
        EXPECT_TRUE(player.Sees(Texts::Completed2()));
        if (i == 0) player.Look("Won");
        // Worked out while the result is still shown, because the payment follows only after
        // Continue.
        const int64_t cash = Cash() + Solo(i).cashReward(), xp = Xp() + Solo(i).xpReward();
        // The day's reward comes on top of the third mission only.
        const int64_t gold = Gold() + (i == 2 ? 7 : 0);
        player.Tap("Continue");
        player.Wait(0.5);
        // While the rewards are being paid he tries to go back and to open the store. Neither may
        // take the page from the top.
        player.PressBack();
        Menu().ShowCoinStore();
        EXPECT_EQ(Menu().topPage(), &Page());

        if (i == 2) player.Tap(Texts::Thanks());
        WaitForLeave();
        EXPECT_EQ(Solo(i).state(), Finished);
        EXPECT_EQ(std::tuple(Cash(), Xp(), Gold()), std::tuple(cash, xp, gold));
    }
    EXPECT_TRUE(player.Sees("Taken"));
    player.Tap("Missions page/Back");
    EXPECT_FALSE(Page().isInStack());
}

TEST_F(Missions, ADefeatPaysNothingAndLeavesTheMissionOpen) {
    Enlist();
    const int reward = Solo(0).cashReward();
    player.Tap("Missions");
    Fight("Solo/Mission 1", false);
    EXPECT_TRUE(player.Sees(Texts::Failed()));
    player.Tap("Continue");
    WaitForLeave();
    // The reward is unchanged and the next mission still locked, so he can try the same one again.
    EXPECT_EQ(std::tuple(Solo(0).state(), Solo(1).state(), Solo(0).cashReward()), std::tuple(Open, Locked, reward));
}

TEST_F(Missions, TheDaysRewardIsOfItsKindWhateverNoticeComesBetween) {
    Enlist();
    // As a number, so that becoming a VIP is a gain of 1 and can be measured like cash.
    const auto isVIP = [] { return int64_t{SaveGame::profile().playerInfo()->vip().enable()}; };
    // The first three are still to be paid. The last is marked as taken already and must give
    // nothing, although its mission has just been won.
    const struct {
        RewardType type;
        bool isTaken;
        std::function<int64_t()> owned;
        int gain;
    } cases[] = {{RewardType::Cash, false, Cash, 7},
                 {RewardType::XP, false, Xp, 7},
                 {RewardType::VIP, false, isVIP, 1},
                 {RewardType::Gold, true, Gold, 0}};
    player.Tap("Missions");
    for (const auto& [type, isTaken, owned, gain] : cases) {
        WaitForLeave();
        WinUpToTheLast(Day().soloMissions());
        // The mission itself pays nothing, so that the whole gain is the day's reward.
        Solo(2).cashReward = Solo(2).xpReward = 0;
        Day().soloRewardType = type;
        Day().rewardGetted = isTaken;
        const int64_t before = owned();
        // The page is open already and has to be told to look at the changed states. The notice
        // comes right after, before the payment is through.
        Page().RefreshUI();
        Menu().ShowInfo("News", "From the front");
        player.Tap(Texts::Ok());
        player.Wait(4);
        EXPECT_EQ(owned() - before, gain) << static_cast<int>(type);
        // A reward that was taken before brings no dialog to close.
        if (Menu().topDialog()) player.Tap(Texts::Thanks());
    }
}

TEST_F(Missions, ANewDayWaitsForVictoriesToBePaidAndForTheHeroicChain) {
    Features::coop = true;
    Enlist();
    OpenAllLists(0);
    // A whole day earlier, so the missions are out of date when the page opens.
    const DateTime yesterday = Day().startTime() - TimeSpan::FromHours(24);
    Day().setStartTime(yesterday);
    Solo(0).state = Played;
    Day().coopMissions()[0]->state = Played;
    Day().coopMissions()[0]->goldReward = 3;
    // Both victories belong to the old day. Their pay must arrive although that day is about to be
    // replaced.
    const int64_t cash = Cash() + Solo(0).cashReward(), gold = Gold() + 3;
    player.Tap("Missions");
    player.WaitUntil(IsToday, "the new day has come");
    EXPECT_EQ(std::tuple(Cash(), Gold()), std::tuple(cash, gold));
    EXPECT_EQ(Day().completeSolo(), 0);

    // A heroic chain under way holds the old day back. After a second the date must be unchanged,
    // and the day may change only when the chain is over.
    Day().heroicEnable = true;
    Day().setStartTime(yesterday);
    player.Wait(1);
    EXPECT_EQ(Day().startTime(), yesterday);
    Day().heroicEnable = false;
    player.WaitUntil(IsToday, "the new day has come");
}

TEST_F(Missions, ANewDayComesToOpenPages) {
    constexpr double Night = 24 * 3600;
    Enlist();
    player.Tap("Missions");
    player.Wait(1);
    game.Sleep(Night);
    player.WaitUntil(IsToday, "the new day has come");
    // Sleeping exactly 24 hours leaves the time of day as it was, so the hours left do not depend
    // on how many nights have passed.
    EXPECT_EQ(player.Read("Time left").substr(0, 3), "11h");

    player.Tap("Solo/Mission 1/Play");
    player.Wait(1);
    game.Sleep(Night);
    player.WaitUntil(IsToday, "the new day has come");
    EXPECT_FALSE(Menu().topDialog()) << "it was about a mission that is gone";

    // One finished mission makes the line on the main page read 1 / 3, so the fall to 0 / 3 after
    // the night shows that this page follows the new day too.
    Solo(0).state = Finished;
    player.PressBack();
    EXPECT_EQ(player.Read("Missions/Line"), "1 / 3");
    game.Sleep(Night);
    player.Wait(1);
    EXPECT_EQ(player.Read("Missions/Line"), "0 / 3");
}

TEST_F(Missions, TheThirtiethPointOpensTheHeroicChainWhoseEndPays) {
    Features::heroicDailyMissions = true;
    Enlist();
    // One point short, so that entering the heroic missions must fail at first.
    OpenAllLists(29);
    WinUpToTheLast(Day().heroicMissions());
    // Adds the reward of the chain and that of its last mission, as both are paid in one go. The
    // boxes are counted from those he has already.
    const int64_t gold = Gold() + Day().heroicGoldReward() + Day().heroicMissions().back()->goldReward();
    const int boxes = PrefsData::boughtLootBoxes() + Day().heroicLootboxReward();
    player.Tap("Missions");
    Page().EnterHeroicMissions();
    EXPECT_FALSE(Day().heroicEnable());
    EXPECT_FALSE(player.Sees("COOP"));

    // Sends the missing point from one rectangle to another, without playing a mission for it.
    // After that the gate can be opened.
    Page().Start(Page().SendSkullCoroutine({100, 100, 40, 40}, {900, 500, 40, 40}));
    player.Tap("Heroic gate/Heroic");
    player.Tap(Texts::Thanks());
    // Two dialogs with the same button follow each other. The pause keeps the second tap from
    // meeting the first one.
    player.Wait(1);
    player.Tap(Texts::Thanks());
    for (const char* control : {"Card 1", "Card 2", "Card 3", "Card 6", "Card 7", "Continue"}) player.Tap(control);
    player.Tap(Texts::Thanks());
    player.WaitUntil([&] { return player.Sees("Swipe prompt"); }, "the first of the boxes lies before him");
    player.Wait(1);
    EXPECT_EQ(std::tuple(Gold(), PrefsData::boughtLootBoxes()), std::tuple(gold, boxes));
    player.Swipe(Engine::Vector2(300, 150), Engine::Vector2(600, 150));
    player.Tap("Open all");
    player.Tap("Continue");
    WaitForLeave();
    // With its end the chain closes again, and the points start from zero.
    EXPECT_EQ(std::tuple(Day().heroicPoint(), Day().heroicEnable()), std::tuple(0, false));
}

TEST_F(Missions, TheDialogTellsGoalEnemiesAndRewards) {
    Enlist();
    Mission& mission = Solo(0);
    mission.battleType = DailyMissionBattleType::EliminateUnits;
    mission.unitCount = 9;
    // Three lists that belong together by index: the same unit twice, at level 14 with ability
    // level 0 and at level 15 with ability level 3.
    mission.units = std::vector(2, mission.units().front());
    mission.unitLevels = std::vector<uint8_t>{14, 15};
    mission.unitAbLevels = std::vector<uint8_t>{0, 3};
    mission.cashReward = 1000;
    mission.xpReward = 999;
    player.Tap("Missions");
    // Opened twice, since enemies left from the first time would make four rows instead of two.
    for (int time = 0; time < 2; ++time) {
        player.Tap("Solo/Mission 1/Play");
        player.Wait(0.5);
        EXPECT_EQ(Page().dailyDialog->enemyContent->children().size(), 2u);
        EXPECT_EQ(player.Read("Cash reward"), "1,000");
        EXPECT_EQ(player.Read("XP reward"), "999");
        EXPECT_FALSE(player.Sees("Heroic reward")) << "no mission gives a heroic point";
        EXPECT_FALSE(player.Sees("Gold reward"));
        EXPECT_TRUE(player.Sees("Enemy/Ability"));
        player.PressBack();
    }
    EXPECT_TRUE(DailyMissionDialog::GetDescription(mission).starts_with("Take out <color=#00A7FF>9</color>"));
    // A kind without a text of its own gives an empty description.
    mission.battleType = DailyMissionBattleType{4};
    EXPECT_EQ(DailyMissionDialog::GetDescription(mission), "");
}

TEST_F(Missions, AStoredLookSkipsWhatHasGoneAndLeavesWhatIsNew) {
    game.Prepare();
    Object& root = Object::Make("Root");
    Object& gone = root.MakeChild("Gone");
    Object& leaf = root.MakeChild("Branch").MakeChild("Leaf");
    auto& look = root.Add<Framework::Modules::ObjectActiveState>();
    leaf.setActive(false);
    // Nothing has been saved yet, so this must leave the root active.
    look.Restore();
    EXPECT_TRUE(root.active());

    // Records the root as active and the leaf as inactive. Everything below is then turned round,
    // so that only a real restoration gives the expected result.
    look.Save();
    gone.Destroy();
    // Lets a frame pass so that the destruction takes effect before the look is restored.
    player.Frame();
    leaf.setActive(true);
    // Made after the saving, so the stored look knows nothing of it and it must stay active.
    Object& late = root.MakeChild("Late");
    root.setActive(false);
    look.Restore();
    EXPECT_EQ(std::tuple(root.active(), leaf.active(), late.active()), std::tuple(true, false, true));
}
