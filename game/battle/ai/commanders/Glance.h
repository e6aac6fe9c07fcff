// Short questions about a commander or a weapon. If there is none, the answer is no.
#pragma once

#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"

namespace Olvex::Game::Glance {

inline bool IsAiming(const HumanControllerBase* commander) {
    return commander && commander->walker().bodyState().isAim;
}

inline GameWeapon* WeaponOf(const HumanControllerBase* commander) { // in his hand
    // A commander without an inventory counts as unarmed.
    return commander && commander->inventory() ? commander->inventory()->equippedWeapon() : nullptr;
}

inline GameWeapon* WeaponOf(const HumanControllerBase* commander, WeaponClassType type) {
    return commander && commander->inventory() ? commander->inventory()->GetWeapon(type) : nullptr;
}

// A weapon without an entity has no type, so it matches none.
inline bool Is(const GameWeapon* weapon, WeaponType type) {
    return weapon && weapon->entity && weapon->entity->type == type;
}

inline bool IsLauncher(const GameWeapon* weapon) {
    return Is(weapon, WeaponType::GrenadeLauncher) || Is(weapon, WeaponType::RocketLauncher);
}

// No weapon also gives no, so a negated answer doesn't mean that there is a weapon:
// OpponentController::NeedReload checks for one first.
inline bool IsReloading(const GameWeapon* weapon) { return weapon && weapon->isReloading(); }

// Ammunition alone isn't enough: the weapon must also be in its Ready state.
inline bool IsReady(const GameWeapon* weapon) { // and has ammunition
    return weapon && weapon->hasAmmo() && weapon->state() == Framework::Weapons::WeaponState::Ready;
}

// Looks only at the weapon it is given and doesn't search the inventory for one of that type.
inline bool IsReady(const GameWeapon* weapon, WeaponType type) { return Is(weapon, type) && IsReady(weapon); }

} // namespace Olvex::Game::Glance
