// Tests all kinds of assignments: what each of them counts.
#include "engine/base/Log.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/assignments/ArsenalAssignments.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/assignments/CombatAssignments.h"
#include "game/database/goals/assignments/DeployAssignments.h"
#include "game/database/goals/assignments/ResultAssignments.h"
#include "game/state/BootcampState.h"
#include "tests/content/catalogue/goals/InBattle.h"

using namespace Olvex::Game;
using Olvex::Framework::HitBone;

namespace {

// Sets each kind of assignment against simulated battles and raised events and compares what it
// counted. Ordinary kinds are built and activated on the spot by Active, since they count only
// while they listen; starter kinds are fetched from the shared list and made current through the
// player's assignment points. Deployments, kills and crate shots happen between Begin and End, and
// kinds that judge a result get it from End. Table tests keep the same assignments for all rows
// and clear them with TakeCounts after each.
class AssignmentKindsTest : public InBattle {
protected:
    // Creates an active assignment of this kind.
    template <class Kind>
    Kind& Active() {
        // Each call makes a new object, so a test can hold several assignments of one kind with
        // different settings. Tests set fields such as headshot or category after this returns,
        // when the assignment already listens.
        auto& assignment = Engine::Object::Make("Assignment").Add<Kind>();
        // The first id is 900001 and the next ones follow on, so no two assignments made in a test
        // share one.
        assignment.id = ++lastId_;
        assignment.SetDatabase(&database());
        assignment.Activate();
        return assignment;
    }

    // Makes this the present one of the starter assignments.
    template <class Kind>
    Kind& CurrentStarter() {
        auto& starter = *Assignments::instance()->object().FindBelow<Kind>();
        // The points decide which starter is current: the one with order 4 needs 3 points. This
        // overwrites the points, so the starter chosen before is no longer current.
        profile().assignmentPoints = starter.order - 1;
        EXPECT_EQ(Assignments::instance()->ActiveStarter(), &starter);
        return starter;
    }

    // The seconds pass between Begin and End and so become the length of the battle; with the
    // default of 0 it ends at once.
    void Fight(const GameBoardResults& results, int seconds = 0) {
        Begin();
        Pass(seconds);
        End(results);
    }

    // Returns the counts as a row of digits and resets them.
    static std::string TakeCounts(std::span<AssignmentEntity* const> assignments) {
        // The row has one digit for each assignment only while counts stay below 10. Counts of 1,
        // 1, 0, 1 and 0 give 11010, in the order of the span.
        std::string counts;
        for (AssignmentEntity* assignment : assignments) {
            counts += std::to_string(assignment->count());
            assignment->setCount(0);
        }
        return counts;
    }

    // The hitter is who shot the crate, and isOwn tells whether the crate is the player's. The two
    // are independent, so each combination can be raised.
    static void ShootCrate(ActorType hitter, bool isOwn) {
        ScoreStreakInfo crate;
        crate.hitter = hitter;
        crate.isPlayer = isOwn;
        GameEvents::RaiseScoreStreak(crate);
    }

    static inline const GameBoardResults Won{.isLocalPlayerWon = true};
    static inline const GameBoardResults Lost{};

private:
    int lastId_ = 900'000;
};

} // namespace

// ---- Deploying ----

TEST_F(AssignmentKindsTest, CountThePlayersUnitsWhileTheyListen) {
    auto& any = Active<Ass_DeployUnits>();
    auto& shooters = Active<Ass_DeployUnitsFromCategory>();
    shooters.category = UnitCategory::Shooter;
    auto& snipers = Active<ASS_BuyAndDeployUnit>();
    snipers.unit = Units::instance()->GetUnit(Sniper);

    Begin();
    // The same units also come for the enemy, which would double the counts if the sides were not
    // told apart.
    for (const UnitNames unit : {Rifleman, Gunner, Sniper}) {
        Deploy(unit);
        DeployEnemy(unit);
    }
    EXPECT_EQ(any.count(), 3);
    EXPECT_EQ(shooters.count(), 2);
    EXPECT_EQ(snipers.count(), 1);

    // The deployment made while it is inactive is missed, but its count is kept: 3 and then one
    // more give 4. The sniper assignment listens all the time and gets both, from 1 to 3.
    any.Deactivate();
    Deploy(Sniper);
    any.Activate();
    Deploy(Sniper);
    EXPECT_EQ(any.count(), 4);
    EXPECT_EQ(snipers.count(), 3);
}

TEST_F(AssignmentKindsTest, ThreeCategoriesMustBeAliveAtOnceAndCountOnce) {
    auto& assignment = Active<Ass_DeployAtLeastOneUnitOnBattle>();
    Begin();
    // Neither a dead rifleman nor the enemy's living one fills the missing category, so the
    // grenadier and the rusher are not enough. The drone does not help either; a living rifleman
    // of the player does.
    Kill(Deploy(Rifleman));
    DeployEnemy(Rifleman);
    Deploy(Grenadier);
    Deploy(Rusher);
    EXPECT_EQ(assignment.count(), 0);
    Deploy(Drone);
    Deploy(Rifleman);
    EXPECT_EQ(assignment.count(), 1);

    // Starting to listen again lets it count a second time in the same battle. Activation alone
    // and the enemy's gunner leave it at 1; the check comes with the player's next deployment.
    assignment.Deactivate();
    assignment.Activate();
    DeployEnemy(Gunner);
    EXPECT_EQ(assignment.count(), 1);
    Deploy(Gunner);
    EXPECT_EQ(assignment.count(), 2);
}

TEST_F(AssignmentKindsTest, TheWholeArmyMustComeInOneBattle) {
    UnitEntity& rifleman = *Units::instance()->GetUnit(Rifleman);
    // Writing the rifleman's state back and validating gives an active army of two. The fights
    // below rest on that size, so the test stops if it differs.
    rifleman.UpdateState(rifleman.GetState());
    Units::instance()->ValidateActiveUnits();
    ASSERT_EQ(Units::instance()->GetActiveUnits().size(), 2u);
    auto& assignment = Active<Ass_DeployEveryUnitOnSingleBattle>();

    const auto fightWith = [this](std::initializer_list<UnitNames> units) {
        Begin();
        // An enemy rifleman is in each battle, so he would complete the gunners' fight if sides
        // were mixed up.
        DeployEnemy(Rifleman);
        for (const UnitNames unit : units) Deploy(unit);
        End();
    };
    // These two fights bring the whole army only when added together, and a second gunner does not
    // replace the missing rifleman. The third fight has both units, and the extra tank does no
    // harm.
    fightWith({Gunner, Gunner});
    fightWith({Rifleman});
    EXPECT_EQ(assignment.count(), 0);
    fightWith({Rifleman, Tank, Gunner});
    EXPECT_EQ(assignment.count(), 1);
}

// ---- Combat ----

TEST_F(AssignmentKindsTest, TellKillsApartByVictimWeaponAndBone) {
    auto& any = Active<Ass_KillEnemyUnits>();
    auto& headshots = Active<Ass_KillEnemyUnits>();
    headshots.headshot = true;
    auto& hardHeadshots = Active<Ass_KillEnemyUnits>();
    hardHeadshots.headshot = true;
    // Head shots with a sniper rifle do not count for this one, while those with other weapons do.
    hardHeadshots.allowSniper = false;
    auto& special = Active<Ass_KillEnemyUnitsByWeapon>();
    special.type = WeaponClassType::Special;
    // The category keeps its default here; among the victims below only the grenadier fits it.
    auto& explosives = Active<Ass_KillEnemyUnitsFromCategory>();
    AssignmentEntity* const kinds[] = {&any, &headshots, &hardHeadshots, &special, &explosives};

    // The digits follow the order of kinds. A head shot with a sniper rifle gives 11010: it counts
    // as any kill, as a head shot and as a special weapon's kill, but not for the assignment that
    // bars sniper rifles.
    const struct {
        UnitNames victim;
        std::optional<Shot> shot;
        std::string counted; // the count of each kind of assignment
    } cases[] = {
        {Rifleman, std::nullopt, "10000"},
        {Grenadier, Shot{.weapon = WeaponType::AssaultRifle}, "10001"},
        {Rifleman, Shot{.weapon = WeaponType::Shotgun}, "10010"},
        {Rifleman, Shot{.weapon = WeaponType::SniperRifle, .bone = HitBone::Head}, "11010"},
        {Rifleman, Shot{.weapon = WeaponType::Handgun, .bone = HitBone::Head}, "11100"},
        {Rifleman, Shot{.bone = HitBone::Head}, "11100"},
        {Rifleman, Shot{.by = ActorType::PlayerFriend, .weapon = WeaponType::Shotgun}, "10000"},
    };
    Begin();
    // The last row repeats the shotgun of the third, but a friend fires it: the kill still counts
    // as any kill, no longer as the player's weapon kill.
    for (const auto& each : cases) {
        Kill(Deploy(each.victim), each.shot); // units of the player's side are never counted
        Kill(DeployEnemy(each.victim), each.shot);
        // The loop variable refers into the array, so the difference of the addresses is the index
        // of the row, from 0.
        EXPECT_EQ(TakeCounts(kinds), each.counted) << "case " << &each - cases;
    }
}

TEST_F(AssignmentKindsTest, TellWhoseCrateWasShotByWhom) {
    auto& any = Active<Ass_DestroyCrates>();
    auto& own = Active<Ass_DestroyCrates>();
    own.onlyPlayer = true;
    auto& stolen = Active<Ass_StealScorestreakCrates>();
    Begin();
    for (const ActorType hitter : {ActorType::Player, ActorType::Enemy, ActorType::PlayerFriend}) {
        // Two own crates and one other for each hitter make the expected counts differ. Only the
        // player's three shots matter: 3 in all, 2 at own crates, 1 at the other.
        for (const bool isOwn : {true, true, false}) ShootCrate(hitter, isOwn);
    }
    EXPECT_EQ(any.count(), 3);
    EXPECT_EQ(own.count(), 2);
    EXPECT_EQ(stolen.count(), 1);
}

TEST_F(AssignmentKindsTest, KeepTheBestSingleBattle) {
    auto& kills = Active<Ass_KillEnemyUnitsDuringOneBattle>();
    auto& crates = Active<Ass_DestroyCratesDuringOneBattle>();
    auto& bestCash = Active<Ass_ScorePointsDuringOneBattle>();
    auto& allCash = Active<Ass_ScorePoints>();
    auto& streak = Active<Ass_ReachWinStreak>();
    // The best battle is in the middle, so a higher score must replace the first and a lower one
    // must not replace it. A plain sum of the kills would give 6 instead of 3.
    for (const int score : {2, 3, 1}) {
        Begin();
        // The loss of an own unit and a crate shot by the enemy must not add to the counts of this
        // battle.
        Kill(Deploy(Rifleman));
        ShootCrate(ActorType::Enemy, true);
        for (int i = 0; i < score; ++i) {
            Kill(DeployEnemy(Rifleman));
            // Only the first crate is the player's own, yet all of them count, so three shots give
            // 3.
            ShootCrate(ActorType::Player, i == 0);
        }
        // The streak has to be in place before End, as the battle's end is the last thing that
        // happens in a pass.
        player().winstreak = score;
        // Both amounts count as cash, so the battles bring 205, 305 and 105. The best of them is
        // 305 and the sum is 615.
        End({.accoladScore = 100 * score, .scoreboxCashRewards = 5});
    }
    EXPECT_EQ(kills.count(), 3);
    EXPECT_EQ(crates.count(), 3);
    EXPECT_EQ(streak.count(), 3);
    EXPECT_EQ(bestCash.count(), 305);
    EXPECT_EQ(allCash.count(), 615);
}

TEST_F(AssignmentKindsTest, CountBarrelsAndThePlayersFinalHits) {
    auto& barrels = Active<Ass_ShootExplosiveBarrels>();
    auto& finalHits = Active<Ass_GetFinalHit>();
    Begin();
    GameEvents::RaiseBarrelExploded();
    // The hitter may be null, which counts for nobody. A rifleman of the player's side and an
    // enemy do not count either; it has to be the player himself.
    GameEvents::RaiseFinalHitter(nullptr);
    GameEvents::RaiseFinalHitter(&Deploy(Rifleman));
    GameEvents::RaiseFinalHitter(&MakeActor(ActorType::Enemy));
    GameEvents::RaiseFinalHitter(&MakeActor(ActorType::Player));
    EXPECT_EQ(barrels.count(), 1);
    EXPECT_EQ(finalHits.count(), 1);
}

// ---- Results ----

TEST_F(AssignmentKindsTest, CountOnlyBattlesOfTheirModeThatWereFoughtOut) {
    // The digits below stand in this order: ranked battle played, ranked battle won, match on the
    // map, daily mission completed.
    AssignmentEntity* const kinds[] = {&Active<ASS_PlayRankedBattle>(), &Active<ASS_WinRankedBattle>(),
                                       &Active<Ass_PlayMatchOnMap>(), &Active<ASS_CompleteDailyMission>()};
    using enum GameMode;
    using enum BattleStatus;
    // Map and bootcamp come last and have defaults, so a row names them only when they matter. A
    // win at the port gives 1100, without the map's digit; a win during the camp gives 1010,
    // without the win's digit.
    const struct {
        GameMode mode;
        BattleStatus status;
        bool isWon;
        std::string counted; // the count of each kind of assignment
        BattleScene map = BattleScene::Village;
        BootcampState bootcamp = BootcampState::Completed;
    } cases[] = {
        {RankedBattle, Normal, true, "1110"},
        {RankedBattle, Normal, false, "1010"},
        {RankedBattle, Normal, true, "1100", BattleScene::Port},
        {RankedBattle, Normal, true, "1010", BattleScene::Village, BootcampState::Camp3},
        {RankedBattle, Forfeit, false, "0000"},
        {RankedBattle, Rejected, true, "0000"},
        {FriendBattle, Normal, true, "0000"},
        {SoloDaily, Normal, true, "0001"},
        {SoloDaily, Normal, false, "0000"},
        {SoloDaily, Forfeit, true, "0000"},
        {CoopDaily, Normal, true, "0000"},
    };
    for (const auto& each : cases) {
        // Map, camp and mission result outlive a battle, so each row sets all three anew before it
        // begins.
        SceneLoader::setBattleScene(each.map);
        profile().bootcamp = each.bootcamp;
        // The outcome is given twice, here and in the results passed to End, so that both places
        // agree whichever one a kind reads.
        DailyMissionManager::isPlayerWon = each.isWon;
        Begin(each.mode);
        End({.isLocalPlayerWon = each.isWon}, each.status);
        EXPECT_EQ(TakeCounts(kinds), each.counted) << "case " << &each - cases;
    }
}

TEST_F(AssignmentKindsTest, OneQuickOrLateWinCompletesThem) {
    auto& quick = Active<Ass_WinABattleUnderSeconds>();
    quick.conditions = {120};
    auto& late = Active<Ass_WinBattleDuringOvertime>();
    // These lengths would suit the quick and the late assignment, but the battles are lost. The
    // wins after them miss both limits: 120 seconds is not under 120, and 179 is one short of
    // overtime.
    Fight(Lost, 100);
    Fight(Lost, 200);
    Fight(Won, 120);
    Fight(Won, 179);
    EXPECT_EQ(quick.count() + late.count(), 0);
    Fight(Won, 119);
    // A quick win does not add one but lifts the count past the target of 120 in a single step.
    EXPECT_EQ(quick.count(), 121);
    Fight(Won, 180);
    EXPECT_TRUE(late.isCompleted());
}

TEST_F(AssignmentKindsTest, MedalsCountOnlyUpwardsAndForTheCurrentStarter) {
    auto& medals = CurrentStarter<ASS_GainWeeklyMedals>();
    Fight({.medals = 10});
    // The loss of 8 medals is ignored; a running balance would show 2 here.
    Fight({.medals = -8});
    EXPECT_EQ(medals.count(), 10);

    // Making this starter current ends the turn of the medals, so the next 10 medals leave them at
    // 10. The rank assignment takes over the rank itself, 7, and does not add one.
    auto& rank = CurrentStarter<ASS_ReachPlayerRankLevel>();
    SetRank(7);
    Fight({.medals = 10});
    EXPECT_EQ(medals.count(), 10);
    EXPECT_EQ(rank.count(), 7);
}

// ---- Cards and weapons ----

TEST_F(AssignmentKindsTest, CountThePlayersCards) {
    auto& played = Active<ASS_PlayWarcard>();
    auto& buddies = Active<Ass_DeployBuddyCard>();
    auto& crafted = Active<ASS_CraftAGoldWarcard>();
    Begin();
    // Each card is played once by the player and once not, so six plays count as 3. Only one of
    // the three tiers fits the buddy and the gold assignment, which gives 1 each.
    for (const WarcardType tier : {WarcardType::Silver, WarcardType::Gold, WarcardType::Buddy}) {
        WarcardEntity& card = *Warcards::instance()->GetCards(tier).front();
        GameEvents::RaiseWarcardExecuted(card, true);
        GameEvents::RaiseWarcardExecuted(card, false);
        GameEvents::RaiseWarcardCrafted(card);
    }
    EXPECT_EQ(played.count(), 3);
    EXPECT_EQ(buddies.count(), 1);
    EXPECT_EQ(crafted.count(), 1);
}

TEST_F(AssignmentKindsTest, TheBestSniperRifleOrShotgunCounts) {
    const auto upgrade = [](WeaponType type, int level) {
        database().SetUpgradeLevel(Weapons::instance()->GetFirstWeapon(type)->upgrade().id, level);
    };
    // Both levels are set before the starter is current. It must pick up the sniper rifle's 2 from
    // then and leave out the assault rifle's higher 8.
    upgrade(WeaponType::SniperRifle, 2);
    upgrade(WeaponType::AssaultRifle, 8);
    auto& assignment = CurrentStarter<ASS_UpgradeSpecialWeapon>();
    EXPECT_EQ(assignment.count(), 2) << "what he had before";

    // The best of the two weapon types counts: 4 from the shotgun, not the 3 that came later nor
    // the sum of 7. The handgun and the gunner's level are higher but of the wrong sort.
    upgrade(WeaponType::Shotgun, 4);
    upgrade(WeaponType::SniperRifle, 3);
    upgrade(WeaponType::Handgun, 9);
    database().SetUpgradeLevel(Units::instance()->GetUnit(Gunner)->upgrade().id, 5);
    // An unknown id changes no count and only leaves a message, which must be the latest in the
    // log when it is checked below.
    database().SetUpgradeLevel(777'777, 20);
    EXPECT_EQ(assignment.count(), 4);
    EXPECT_EQ(Engine::Log::recent().back().message, "Invalid upgrade id 777777");
}
