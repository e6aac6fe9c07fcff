/*
 * Raises a shake for all cameras at this object's position whenever the weapon raises shoot.
 * HookEvents needs the weapon that GetReferences finds; without one it subscribes to nothing, and
 * no shake is raised.
 */
#include "framework/gameplay/weapons/effects/ShakeOnFire.h"

#include "engine/objects/Place.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

void ShakeOnFire::GetReferences() {
    StaticBehaviour::GetReferences();
    weapon_ = Find<Weapon>();
}

void ShakeOnFire::HookEvents() {
    StaticBehaviour::HookEvents();
    if (weapon_) weapon_->shoot.Add(this, &ShakeOnFire::HandleShoot);
}

void ShakeOnFire::HandleShoot(Weapon&, const WeaponShootEventArgs&) {
    CameraShake::RaiseShakeAll(this, shake, place().position());
}

} // namespace Olvex::Framework::Weapons
