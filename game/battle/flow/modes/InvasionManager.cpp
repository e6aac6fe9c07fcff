/*
 * Runs two courses side by side. The routine LetInvaderIn waits for the battle, keeps the enemy
 * commander disabled and invincible for a while, and then listens to his damage, which is summed
 * in deltDamage and shown. FrameStep meanwhile sends units from the stream and calls End when the
 * time is up. End sets ended_, which stops FrameStep, and breaks the battle.
 */
#include "game/battle/flow/modes/InvasionManager.h"

#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/battle/Health.h"
#include "framework/text/Format.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/state/UnitNames.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Routine;

namespace {

constexpr uint8_t InvadersUnits[] = {51, 52, 53, 54, 55, 56, 57};
constexpr int VeteranRank = 45; // rank of the player from which the units come faster

// Seconds.
constexpr int Duration = 180;
constexpr float HoldTime = 10;
constexpr float UpdateInterval = 0.2f;

// With no unit alive the interval is the same for all ranks. Otherwise the player's rank decides.
float SpawnInterval() {
    if (ActorManager::enemyFriendAliveCount() == 0) return 10;
    return GameDatabase::instance()->rank() < VeteranRank ? 20 : 8;
}

} // namespace

void InvasionManager::ResetDamage() {
    deltDamage = 0;
    reportedDamage = 0;
    invaderEnable = false;
}

void InvasionManager::Created() {
    if (!BattleManager::isInvasion()) return object().setActive(false);
    instance_ = this;
    stream_.SetKinds(InvadersUnits);
    // Squad rank 35 gives 2 units at a time, rank 36 gives 3, and from rank 60 on it is 5.
    stream_.maxAlive = std::clamp(LeagueManager::squad()->rank() / 12, 2, 5);
    stream_.grenadier = UnitNames::ISISExplosiveGrenadeSoldier;
    // The values are static and still hold those of the previous invasion.
    ResetDamage();
    ShowDamage();
    Start(LetInvaderIn());
}

// ---- The invader ----

Routine InvasionManager::LetInvaderIn() {
    while (!BattleManager::battleEnable) co_await Engine::Seconds(0.1);
    if (const Engine::Ref<Actor> invader = ActorManager::mainEnemy()) {
        invader->setEnabled(false);
        invader->health()->invincible = true;
        co_await HoldBack();
        // The battle may have ended, or the invader gone, while the routine was waiting.
        if (!invader || !BattleManager::battleEnable) co_return; // the result of an ended battle must not change
        invader->setEnabled(true);
        invaderHealth_ = invader->health();
        invaderHealth_->invincible = false;
        invaderHealth_->damage.Add(this, &InvasionManager::OnInvaderDamage);
    }
    // Also reached without an enemy commander, and then without any delay.
    display_.isDamageShown = invaderEnable = true;
}

Routine InvasionManager::HoldBack() {
    TimeWatch hold;
    hold.Begin(HoldTime);
    display_.isIncomingShown = true;
    while (!hold.isOver()) {
        display_.incoming = hold.percent();
        co_await Engine::NextFrame();
    }
    display_.isIncomingShown = false;
}

void InvasionManager::OnInvaderDamage(const Engine::Vector3&, float amount, HitEventArgs&) {
    deltDamage += amount;
    ShowDamage();
}

// Only the text is rounded, the sum keeps its fractions: two hits of 0.6 show as 1, not 0.
void InvasionManager::ShowDamage() { display_.damage = Format::Convert(Engine::Round::TowardsZero(deltDamage)); }

// ---- His units, and the end ----

void InvasionManager::FrameStep() {
    if (ended_ || !updateWatch_.isOver()) return;
    if (BattleTimer::instance()->timeFought() > Duration) return End();
    updateWatch_.Begin(UpdateInterval);
    Spawn();
}

void InvasionManager::Spawn() {
    if (!spawnWatch_.isOver() || !stream_.hasRoom()) return;
    // When no kind may come, the watch isn't begun and the next update tries again. When only a
    // spawner is lacking, the whole interval passes first.
    if (stream_.SendNext() != UnitStream::Outcome::NoKind) spawnWatch_.Begin(SpawnInterval());
}

void InvasionManager::End() {
    if (std::exchange(ended_, true)) return;
    BattleManager::instance()->BreakBattle();
    // The health is still empty if the battle ends while the invader is held back.
    if (invaderHealth_) invaderHealth_->damage.Remove(this, &InvasionManager::OnInvaderDamage);
}

} // namespace Olvex::Game
