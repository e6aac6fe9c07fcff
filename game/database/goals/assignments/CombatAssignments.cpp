/*
 * Turns battle events into progress for assignments about kills, crates, barrels and the final
 * hit. Listen passes its flag to Hook along with a handler, which filters the event and then calls
 * Add. The shared kill and crate handlers ask the subclass through Counts whether the event
 * matters. The one-battle kinds raise a tally in inBattle_ instead, which reaches the progress
 * only when the battle ends.
 */
#include "game/database/goals/assignments/CombatAssignments.h"

#include "framework/core/battle/Health.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/database/equipment/WeaponClass.h"

namespace Olvex::Game {

using Framework::HitEventArgs;

namespace {

bool IsEnemy(const UnitActor& unit) { return unit.actorType() == ActorType::EnemyFriend; }
bool IsPlayer(const Actor* actor) { return actor && actor->actorType() == ActorType::Player; }

} // namespace

// ---- What the kinds have in common ----

void KillAssignment::Listen(bool on) { Hook(on, GameEvents::unitKilled, &KillAssignment::OnUnitKilled); }

void KillAssignment::OnUnitKilled(UnitActor& unit) {
    if (IsEnemy(unit) && Counts(unit)) Add(1);
}

void CrateAssignment::Listen(bool on) { Hook(on, GameEvents::scoreStreak, &CrateAssignment::OnScoreStreak); }

void CrateAssignment::OnScoreStreak(const ScoreStreakInfo& crate) {
    if (crate.hitter == ActorType::Player && Counts(crate.isPlayer)) Add(1);
}

void OneBattleAssignment::Listen(bool on) {
    Hook(on, GameEvents::battleStarted, &OneBattleAssignment::OnBattleStarted);
    Hook(on, GameEvents::battleEnded, &OneBattleAssignment::OnBattleEnded);
}

// Takes the tally and clears it in one step, so a second end event without new counts would offer
// only 0. After 7 kills, KeepBest gets 7.
void OneBattleAssignment::OnBattleEnded() { KeepBest(std::exchange(inBattle_, 0)); }

// ---- Units ----

bool Ass_KillEnemyUnits::Counts(const UnitActor& enemy) const {
    if (!headshot) return true;
    const HitEventArgs* hit = enemy.lastHit();
    if (!hit || hit->bone != Framework::HitBone::Head) return false;
    const WeaponEntity* weapon = GameWeapon::EntityOf(*hit);
    // Only a known sniper rifle is turned down: a head shot whose hit yields no weapon still
    // counts, even if allowSniper is false.
    return allowSniper || !weapon || weapon->type != WeaponType::SniperRifle;
}

bool Ass_KillEnemyUnitsByWeapon::Counts(const UnitActor& enemy) const {
    const HitEventArgs* hit = enemy.lastHit();
    if (!hit || !IsPlayer(Actor::FindHitter(hit))) return false;
    const WeaponEntity* weapon = GameWeapon::EntityOf(*hit);
    // Unlike for head shots, a hit without a weapon is rejected here, as there is no class to
    // compare.
    return weapon && weapon->weaponClass().type == type;
}

bool Ass_KillEnemyUnitsFromCategory::Counts(const UnitActor& enemy) const { return enemy.IsOf(category); }

void Ass_KillEnemyUnitsDuringOneBattle::Listen(bool on) {
    // Keep the base call: it hooks the start and end of the battle, without which the tally would
    // be neither reset nor passed on.
    OneBattleAssignment::Listen(on);
    Hook(on, GameEvents::unitKilled, &Ass_KillEnemyUnitsDuringOneBattle::OnUnitKilled);
}

void Ass_KillEnemyUnitsDuringOneBattle::OnUnitKilled(UnitActor& unit) {
    if (IsEnemy(unit)) CountInBattle();
}

// ---- Crates ----

void Ass_DestroyCratesDuringOneBattle::Listen(bool on) {
    OneBattleAssignment::Listen(on);
    Hook(on, GameEvents::scoreStreak, &Ass_DestroyCratesDuringOneBattle::OnScoreStreak);
}

void Ass_DestroyCratesDuringOneBattle::OnScoreStreak(const ScoreStreakInfo& crate) {
    if (crate.hitter == ActorType::Player) CountInBattle();
}

// ---- Barrels and the commander ----

void Ass_ShootExplosiveBarrels::Listen(bool on) {
    Hook(on, GameEvents::barrelExploded, &Ass_ShootExplosiveBarrels::OnBarrelExploded);
}

void Ass_GetFinalHit::Listen(bool on) { Hook(on, GameEvents::finalHitter, &Ass_GetFinalHit::OnFinalHitter); }

void Ass_GetFinalHit::OnFinalHitter(Actor* hitter) {
    if (IsPlayer(hitter)) Add(1);
}

} // namespace Olvex::Game
