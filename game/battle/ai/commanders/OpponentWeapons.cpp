// Which of his four weapons a computer-led commander takes.
#include "engine/time/Random.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/WeaponCards.h"

namespace Olvex::Game {

using Engine::Random;
using Glance::IsReady;
using enum Framework::AI::BehaviorResult;
using enum WeaponClassType;

namespace {

// Metres.
constexpr float ShotgunRange = 10;
constexpr float LongRange = 15; // metres from which a grenade or a scope is worth using

} // namespace

// ---- Ammunition ----

bool OpponentController::NoAmmo() const { return !weapon() || weapon()->selectedProjectile().totalAmmo() == 0; }

bool OpponentController::NeedReload() const {
    return weapon() && !Glance::IsReloading(weapon()) && weapon()->selectedProjectile().clipAmmo() == 0;
}

OpponentController::Result OpponentController::ReloadWeapon(bool begin) {
    if (!begin) return Success;
    input().setReload(true);
    return Running;
}

// ---- The choice ----

OpponentController::Result OpponentController::SelectWeapon(bool begin) {
    if (WaitsForReload(begin)) return Running;
    const WeaponClassType chosen = ChooseWeapon();
    input().setSelectedWeapon(Glance::WeaponOf(this, chosen) ? chosen : Primary);
    return Success;
}

// While his weapon reloads, a less smart commander takes longer to choose another one.
bool OpponentController::WaitsForReload(bool begin) {
    if (begin && Glance::IsReloading(weapon()) && Random::value() < 0.5f) {
        reloadDelayWatch_.Begin(weapon()->selectedProjectile().reloadTime * 0.5f * inverseSmartFactor());
    }
    return !reloadDelayWatch_.isOver();
}

WeaponClassType OpponentController::ChooseWeapon() {
    if (mustUseHandgun()) return Handgun;
    const GameWeapon* primary = Glance::WeaponOf(this, Primary);
    // With an empty weapon in hand he would never rise to pick the next target.
    if (!Foes::IsAlive(target())) return primary && !primary->hasAmmo() ? Handgun : Primary;

    GameWeapon* special = Glance::WeaponOf(this, Special);
    const GameWeapon* explosive = Glance::WeaponOf(this, Explosive);
    if (!special || !explosive) return Primary;
    if (Glance::Is(special, WeaponType::SniperRifle)) special->selectedProjectile().spread = {}; // he has no scope
    return ChooseForStrategy(*special, *explosive).value_or(IsReady(primary) ? Primary : Handgun);
}

bool OpponentController::mustUseHandgun() const {
    if (Disarmed::IsOn(playerSide())) return true;
    if (!scoreBoxWatch_.isOver() && isTargetAScoreBox()) return true;
    return !playerSide() && target_ && target() == rival() && ExplosivePistol::isEnabledForOp();
}

std::optional<WeaponClassType> OpponentController::ChooseForStrategy(const GameWeapon& special,
                                                                     const GameWeapon& explosive) const {
    const float depth = sensor_->distanceToOpponent();
    const bool hasShotgun = IsReady(&special, WeaponType::Shotgun);
    switch (strategy_) {
        case StrategyType::AttackPlayerDistance:
            if (IsReady(&explosive, WeaponType::Grenade) && depth >= LongRange && Random::value() > 0.85f)
                return Explosive;
            if (IsReady(&special, WeaponType::SniperRifle) && Random::value() < std::clamp(smartFactor_, 0.2f, 0.7f)) {
                return Special;
            }
            return {};
        case StrategyType::AttackPlayerNear:
            if (hasShotgun && (depth < ShotgunRange || Random::value() < 0.35f)) return Special;
            return {};
        case StrategyType::AttackRushers:
            if (hasShotgun && (distanceToTarget() < ShotgunRange || Random::value() < 0.5f)) return Special;
            return {};
        default:
            return ChooseAgainstUnit(special, explosive);
    }
}

std::optional<WeaponClassType> OpponentController::ChooseAgainstUnit(const GameWeapon& special,
                                                                     const GameWeapon& explosive) const {
    if (!targetUnit_) return {};
    const UnitFightMode mode = targetUnit_->fightMode();
    if (Intersect(mode, UnitFightMode::Soldier)) {
        if (Random::value() < 0.4f && IsReady(&special, WeaponType::SniperRifle) && distanceToTarget() > LongRange) {
            return Special;
        }
    } else if (IsReady(&explosive) && (!Intersect(mode, UnitFightMode::InAir) || Glance::IsLauncher(&explosive))) {
        return Explosive;
    }
    return {};
}

} // namespace Olvex::Game
