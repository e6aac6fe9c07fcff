/*
 * Answers each shot of the weapon with a routine of delayed volleys.
 */
#include "framework/gameplay/weapons/WeaponExtraShot.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

void WeaponExtraShot::Created() {
    weapon_ = &object().Need<Weapon>();
    weapon_->shoot.Add(this, &WeaponExtraShot::HandleShoot);
}

void WeaponExtraShot::HandleShoot(Weapon&, const WeaponShootEventArgs&) {
    if (object().activeInTree()) Start(ShootVolleys()); // the shot may have killed the holder
}

Engine::Routine WeaponExtraShot::ShootVolleys() {
    for (int i = 0; i < shotCount; ++i) {
        // With an interval of 0.1 and a shotCount of 2, volleys follow about 0.1 and 0.2 seconds
        // after the shot.
        co_await Engine::Seconds(interval);
        // Raises no `shoot`, so a volley can't start further volleys.
        weapon_->ShootBulletsInstantly(bulletCount);
    }
}

} // namespace Olvex::Framework::Weapons
