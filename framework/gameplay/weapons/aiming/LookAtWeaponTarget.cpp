/*
 * Points the object's forward axis at the weapon's target each frame; without a target the last
 * rotation stays.
 */
#include "framework/gameplay/weapons/aiming/LookAtWeaponTarget.h"

#include "engine/objects/Place.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

void LookAtWeaponTarget::FrameStep() {
    if (weapon && weapon->target) place().setForward((*weapon->target - place().position()).normalized());
}

} // namespace Olvex::Framework::Weapons
