// Plays a sample of complete missions and invasions. olvex-battles can play the others.
#include <gtest/gtest.h>

#include "framework/core/battle/Health.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/crates/ScoreBoxBonus.h"
#include "game/battle/flow/crates/ScoreBoxManager.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/wire/service/InvasionRecords.h"
#include "tests/battle/Modes.h"
#include "tests/battle/PlayedBattle.h"

using namespace Olvex::Game;
using Engine::Ref;

namespace {

using Faults = std::vector<std::string>;

// Looks the commander up at every call, so call it only once WaitForStart has succeeded; before
// that there may be no player to dereference.
Olvex::Framework::Health& Life() { return *GameActorManager::player()->health(); }
const GameBoardResults& Results() { return GameBoard::instance()->results; }

} // namespace

// The mode must be chosen before PlayedBattle is made, because its constructor loads the scene
// that opens the first battle.
TEST(ModeBattle, TheCommanderShootsDownHisCrateAndWinsAnElimination) {
    Modes::Solo(DailyMissionBattleType::EliminateUnits);
    PlayedBattle battle(1, 8);
    ASSERT_TRUE(battle.WaitForStart());
    // Keeps its own handle to the mission. Practice calls SetGameMode for the next battle right
    // after it reports this one, so dailyMission may have changed when Finish returns.
    const auto mission = BattleManager::dailyMission;
    mission->duration = 300;
    Life().invincible = true;

    // The bonus has to be set before the box is spawned.
    ScoreBoxBonus::SetNextForPlayer(BonusType::Gold);
    ScoreBoxManager::instance()->Spawn(true);
    // The reward factor rises above 0 only if the commander brings the crate down, for which he
    // gets 25 s, or 1500 frames.
    EXPECT_TRUE(battle.WaitUntil([] { return GameBoard::instance()->factors().scoreboxGoldRewards > 0; }, 25));
    EXPECT_TRUE(ActorManager::PlayerFriends().empty()) << "he has no army here";

    EXPECT_TRUE(battle.Finish());
    EXPECT_TRUE(Results().isLocalPlayerWon && mission->state() == DailyMissionState::Played);
    EXPECT_EQ(battle.referee.faults(), Faults{});
}

TEST(ModeBattle, NobodySurvivesByHidingAlone) {
    Modes::Solo(DailyMissionBattleType::SurviveDuration);
    PlayedBattle battle(2, 8);
    // Without Play the commander neither aims nor fires on his own.
    battle.isPlaying = false;
    ASSERT_TRUE(battle.WaitForStart());
    const auto mission = BattleManager::dailyMission;
    // A tenth of his health lets the enemies finish him sooner.
    Life().setCurrentHealth(Life().maxHealth / 10);

    EXPECT_TRUE(battle.Finish());
    EXPECT_TRUE(!Results().isLocalPlayerWon && mission->state() != DailyMissionState::Played);
}

TEST(ModeBattle, ABossComesFromAPoolAndHisDeathWins) {
    Modes::Boss(UnitNames::RaTaTaTa);
    PlayedBattle battle(4, 8);
    ASSERT_TRUE(battle.WaitForStart());
    Life().invincible = true;
    // An assertion, since the next line dereferences the boss.
    ASSERT_TRUE(battle.WaitUntil([] { return DailyMissionManager::instance()->boss(); }, 200));
    EXPECT_EQ(DailyMissionManager::instance()->boss()->unitId(), UnitNames::RaTaTaTa);

    EXPECT_TRUE(battle.Finish());
    EXPECT_TRUE(Results().isLocalPlayerWon);
    EXPECT_EQ(battle.referee.faults(), Faults{});
}

TEST(ModeBattle, AnInvasionCountsWhatTheInvaderHasLost) {
    Modes::Invasion(Zub::Service::InvadeType::ShooterRifle);
    PlayedBattle battle(3, 20);
    ASSERT_TRUE(battle.WaitForStart());
    const Ref<Olvex::Framework::Health> invader = GameActorManager::opponent()->health();
    // Taken before any damage: if he falls from 5000 to 4200, deltDamage must be 800, give or take
    // 1.
    const float whole = invader->currentHealth();
    battle.Wait(45);
    EXPECT_GT(InvasionManager::deltDamage, 0);
    EXPECT_NEAR(InvasionManager::deltDamage, whole - invader->currentHealth(), 1);
    // The commander isn't invincible here, so the invader must have hurt him as well.
    EXPECT_LT(Life().currentHealth(), Life().maxHealth);

    // His death ends the invasion, so Finish needn't wait for the invader to fall.
    Life().Kill();
    EXPECT_TRUE(battle.Finish());
    EXPECT_EQ(battle.referee.faults(), Faults{});
}
