/*
 * Picks a weapon class for the commander's current target and strategy. WaitsForReload can first
 * hold the change back for a while; Choose then goes from the compelling cases, which demand the
 * handgun, to those that depend on strategy, distance and luck. The helpers return an empty value
 * when they have no special wish, and Choose turns that into the primary weapon, or the handgun if
 * the primary isn't ready.
 */
#include "game/battle/ai/commanders/OpponentWeapons.h"

#include "engine/time/Random.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/ai/commanders/SmartCommander.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/WeaponCards.h"

namespace Olvex::Game {

using Engine::Random;
using Glance::IsReady;
using enum WeaponClassType;

namespace {

// Metres.
constexpr float ShotgunRange = 10;
constexpr float LongRange = 15; // metres from which a grenade or a sniper rifle is worth using

} // namespace

// While his weapon reloads, a less smart commander takes longer to choose another one.
bool OpponentWeapons::WaitsForReload(bool begin) {
    const GameWeapon* held = commander_->weapon();
    // The draw belongs to the first call alone; later calls just poll the watch, or the delay
    // could start over again and again. A reload of 4 seconds and a smart factor of 0.5 give 4 *
    // 0.5 * 0.5 = 1 second.
    if (begin && Glance::IsReloading(held) && Random::value() < 0.5f) {
        reloadDelayWatch_.Begin(held->selectedProjectile().reloadTime * 0.5f * commander_->inverseSmartFactor());
    }
    return !reloadDelayWatch_.isOver();
}

WeaponClassType OpponentWeapons::Choose(Strategy strategy, bool isShootingBox) const {
    if (isShootingBox || mustUseHandgun()) return Handgun;
    const GameWeapon* primary = Glance::WeaponOf(commander_.get(), Primary);
    // With an empty weapon in hand he would never rise to pick the next target.
    if (!Foes::IsAlive(commander_->target())) return primary && !primary->hasAmmo() ? Handgun : Primary;

    // Not const, unlike the others, because the spread of its projectile is changed below.
    GameWeapon* special = Glance::WeaponOf(commander_.get(), Special);
    const GameWeapon* explosive = Glance::WeaponOf(commander_.get(), Explosive);
    // The strategies are weighed only with both weapons present, since ChooseFor takes them by
    // reference.
    if (!special || !explosive) return Primary;
    // The computer can't look through a scope, so its sniper rifles hit without one.
    if (Glance::Is(special, WeaponType::SniperRifle)) special->selectedProjectile().spread = {};
    return ChooseFor(strategy, *special, *explosive).value_or(IsReady(primary) ? Primary : Handgun);
}

bool OpponentWeapons::mustUseHandgun() const {
    if (Disarmed::IsOn(commander_->playerSide())) return true;
    const Actor* target = commander_->target();
    // The pistol card matters just for a commander on the opponent's side, and only while he aims
    // at his rival.
    return !commander_->playerSide() && target && target == commander_->rival() && ExplosivePistol::isEnabledForOp();
}

std::optional<WeaponClassType> OpponentWeapons::ChooseFor(Strategy strategy, const GameWeapon& special,
                                                          const GameWeapon& explosive) const {
    const float depth = commander_->sensor().distanceToOpponent();
    const bool hasShotgun = IsReady(&special, WeaponType::Shotgun);
    switch (strategy) {
        case Strategy::AttackPlayerDistance:
            // From 15 metres on, a ready grenade is taken in 15 of 100 cases. It is drawn before
            // the rifle, which gets its own draw afterwards.
            if (IsReady(&explosive, WeaponType::Grenade) && depth >= LongRange && Random::value() > 0.85f)
                return Explosive;
            if (IsReady(&special, WeaponType::SniperRifle) &&
                Random::value() < std::clamp(commander_->smartFactor(), 0.2f, 0.7f)) {
                return Special;
            }
            return {};
        case Strategy::AttackPlayerNear:
            // Within 10 metres the shotgun is certain; farther away it is taken in 35 of 100
            // cases.
            if (hasShotgun && (depth < ShotgunRange || Random::value() < 0.35f)) return Special;
            return {};
        case Strategy::AttackRushers:
            // Measured to the rusher himself, not to the other commander, because he may be much
            // closer.
            if (hasShotgun && (commander_->distanceToTarget() < ShotgunRange || Random::value() < 0.5f)) return Special;
            return {};
        default:
            return ChooseAgainstUnit(special, explosive);
    }
}

std::optional<WeaponClassType> OpponentWeapons::ChooseAgainstUnit(const GameWeapon& special,
                                                                  const GameWeapon& explosive) const {
    const UnitActor* unit = commander_->targetUnit();
    if (!unit) return {};
    const UnitFightMode mode = unit->fightMode();
    // Soldiers are never worth an explosive here: it is the sniper rifle beyond 15 metres, in 4 of
    // 10 cases, or the usual weapon.
    if (Intersect(mode, UnitFightMode::Soldier)) {
        if (Random::value() < 0.4f && IsReady(&special, WeaponType::SniperRifle) &&
            commander_->distanceToTarget() > LongRange) {
            return Special;
        }
    } else if (IsReady(&explosive) && (!Intersect(mode, UnitFightMode::InAir) || Glance::IsLauncher(&explosive))) {
        return Explosive;
    }
    return {};
}

} // namespace Olvex::Game
