// Tests the achievements: how they count, and how they are claimed.
#include "game/database/goals/achievements/Achievements.h"

#include "framework/managers/EntityUpgrade.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/achievements/AchievementKinds.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "tests/content/catalogue/goals/InBattle.h"

using namespace Olvex::Game;

namespace {

// Drives the achievements with database upgrades, raised game events and simulated battles, then
// compares their counts, levels and rewards with fixed numbers. The achievements live in the
// shared Achievements object, so a reference fetched at the start of a test sees what later events
// do to it. Battle tests deploy units or report results between Begin and End, while the others
// raise the event themselves. A claim is a database upgrade followed by a count of zero, so a test
// that needs a count after claiming has to set or earn it again.
class AchievementsTest : public InBattle {
protected:
    template <class Kind>
    static Kind& The() {
        return *Achievements::instance()->object().FindBelow<Kind>();
    }

    // Takes the reward like the screen, but without the money.
    static void Claim(AchievementEntity& achievement) {
        database().Upgrade(achievement.upgrade(), {});
        achievement.setCount(0);
    }

    static void Upgrade(const EntityUpgrade& upgrade) { database().Upgrade(upgrade, {}); }
    static UnitEntity& UnitOf(UnitNames name) { return *Units::instance()->GetUnit(name); }
};

} // namespace

TEST_F(AchievementsTest, GoFromLevelToLevelUntilAllAreClaimed) {
    auto& achievement = The<Ach_WinRankedPvP>();
    // Each pass ends with a claim, so the next pair in the list must be the achievement's new
    // target and reward. One below the target is refused, the exact target is enough.
    for (const auto& [target, reward] : achievement.levels) {
        EXPECT_EQ(achievement.conditionCount(), target);
        EXPECT_EQ(achievement.reward(), reward);
        achievement.setCount(target - 1);
        EXPECT_FALSE(achievement.canUpgrade());
        achievement.setCount(target);
        ASSERT_TRUE(achievement.canUpgrade());
        Claim(achievement);
    }
    // With the last level claimed, no count makes it claimable again. The target stays at that of
    // the last level and the reward falls to zero.
    achievement.setCount(1'000'000);
    EXPECT_FALSE(achievement.canUpgrade());
    EXPECT_EQ(achievement.conditionCount(), achievement.levels.back().count);
    EXPECT_EQ(achievement.reward().count, 0);
}

TEST_F(AchievementsTest, TravelWithThePlayersRecord) {
    auto& wins = The<Ach_WinRankedPvP>();
    auto& soldiers = The<Ach_DeploySoldiersNumber>();
    // Two claims bring the level to 2. The 300 must come after them because Claim sets the count
    // to zero.
    Claim(wins);
    Claim(wins);
    wins.setCount(300);
    std::vector<AchievementState> states = Achievements::instance()->GetSaveState();
    EXPECT_EQ(states.size(), 12u);
    // Adds a thirteenth state with the bare id 5, which must not disturb the loading of the other
    // twelve.
    states.emplace_back().id = 5;

    // Without the wipe, the level of 2 checked below could simply be left over instead of coming
    // from the states.
    database().ClearAllData();
    soldiers.LoadState(states.front());
    EXPECT_EQ(soldiers.count(), 0) << "it is another's";
    // The saved count for soldiers was 0, so loading must overwrite this 9 and not keep the higher
    // number.
    soldiers.setCount(9);
    Achievements::instance()->LoadState(states);
    EXPECT_EQ(wins.count(), 300);
    EXPECT_EQ(wins.upgrade().currentLevel(), 2);
    EXPECT_EQ(soldiers.count(), 0);
}

TEST_F(AchievementsTest, CountSoldiersAndVehiclesButNoOtherMachines) {
    ASSERT_GT(UnitOf(Sniper).currentLevel(), 0) << "he comes with levels that nobody has trained";
    Begin();
    // Rifleman and Gunner are the two soldiers and Tank the one vehicle; Drone adds to neither.
    // Enemy deployments add nothing, and upgrading both a unit and its ability still gives one for
    // that unit.
    for (const UnitNames unit : {Rifleman, Gunner, Drone, Tank}) {
        Deploy(unit);
        DeployEnemy(unit);
        Upgrade(UnitOf(unit).upgrade());
        Upgrade(UnitOf(unit).ability()->upgrade());
    }
    Upgrade(Weapons::instance()->primary().upgrade());
    EXPECT_EQ(The<Ach_DeploySoldiersNumber>().count(), 2);
    EXPECT_EQ(The<Ach_DeployVehiclesNumber>().count(), 1);
    EXPECT_EQ(The<Ach_TrainSoldierUnits>().count(), 2);
    EXPECT_EQ(The<Ach_UpgradeAVehicle>().count(), 1);
}

TEST_F(AchievementsTest, CountRankedWins) {
    Saved<BootcampState>& camp = SaveGame::profile().bootcamp;
    // Seven battles are fought, this one and two for each of three modes. Only the ranked win
    // after the camp is completed may count, which leaves 1.
    camp = BootcampState::Camp3;
    Begin();
    End({.isLocalPlayerWon = true});
    camp = BootcampState::Completed;
    for (const GameMode mode : {GameMode::RankedBattle, GameMode::FriendBattle, GameMode::SoloDaily}) {
        for (const bool isWon : {true, false}) {
            Begin(mode);
            End({.isLocalPlayerWon = isWon});
        }
    }
    EXPECT_EQ(The<Ach_WinRankedPvP>().count(), 1);
}

TEST_F(AchievementsTest, CountAssignmentPointsThroughTheMegaReward) {
    auto& achievement = The<Ach_CompleteAssignments>();
    Assignments& assignments = *Assignments::instance();
    // Starts one point short of the full 50, so that the claim is counted at the mark of the mega
    // reward.
    profile().assignmentPoints = 49;
    GameEvents::RaiseMainMenuLoaded();
    assignments.GetActive(0)->Claim();
    EXPECT_EQ(achievement.count(), 1);

    // Putting the points back to 0 must not pull the achievement down: it goes from 1 to 2 by the
    // next claim, and the skip before it adds nothing.
    profile().assignmentPoints = 0;
    assignments.Skip(assignments.GetActive(1));
    assignments.GetActive(2)->Claim();
    EXPECT_EQ(achievement.count(), 2);
}

TEST_F(AchievementsTest, TotalsAreWrittenDownAgainAfterAClaim) {
    auto& units = The<Ach_UnlockUnits>();
    auto& weapons = The<Ach_UnlockWeapons>();
    auto& upgrades = The<Ach_UpgradeWeapons>();
    UnitOf(Rifleman).UpdateState(UnitOf(Rifleman).GetState());
    Upgrade(Weapons::instance()->primary().upgrade());
    Claim(units);
    Claim(upgrades);
    EXPECT_EQ(upgrades.count(), 0);

    // The claims left units and upgrades at 0. Units returns to 2 without a new unlock, and
    // upgrades reaches 2 although only one upgrade follows its claim, so both show totals and not
    // what was gained since.
    GameEvents::RaiseMainMenuLoaded();
    Upgrade(Weapons::instance()->special().upgrade());
    EXPECT_EQ(units.count(), 2);
    EXPECT_EQ(weapons.count(), 3);
    EXPECT_EQ(upgrades.count(), 2);
}

TEST_F(AchievementsTest, TheBestDayOfTheDailyRewardsStays) {
    for (const uint8_t day : {5, 6, 0, 1}) {
        // The event carries no day, so the day has to be stored before it is raised. The run 5, 6,
        // 0, 1 starts over after 6, and the best day must survive that.
        info().claimedDayR = day;
        GameEvents::RaiseDailyRewardsClaimed();
    }
    EXPECT_EQ(The<Ach_ClaimDailyRewards>().count(), 6);
}

TEST_F(AchievementsTest, CountThePartsOfCompleteEquipment) {
    MultipartEntity* const items[] = {Helmets::instance()->GetItem(1), Glasses::instance()->GetItem(1),
                                      Accessories::instance()->GetItem(1)};
    int parts = 0;
    for (MultipartEntity* item : items) {
        item->setCount(item->parts());
        parts += item->parts();
    }
    // This helmet has a single piece and is not among the complete items, so it must add nothing
    // to the sum.
    Helmets::instance()->GetItem(2)->setCount(1);
    // One event for the first helmet is enough to count the parts of all three items, so the event
    // leads to a recount and not to an addition.
    GameEvents::RaiseLootboxGained(*items[0]);
    EXPECT_EQ(The<Ach_CollectEquipmetPieces>().count(), parts);
}

TEST_F(AchievementsTest, NameTheirTargets) {
    EXPECT_EQ(The<Ach_WinRankedPvP>().GetDescName(10), "10");
    // The name holds a no-break space, so an ordinary space in the expected text would not match.
    // The target 20 has no league name and gives an empty text.
    EXPECT_EQ(The<Ach_PromotedToLeague>().GetDescName(10), "Gold\u00A0III");
    EXPECT_EQ(The<Ach_PromotedToLeague>().GetDescName(20), "");
}
