/*
 * Passes the firing events of a weapon on to the figure's animator. Started subscribes to the
 * weapon equipped at that moment and does nothing if there is none, so the handlers can rely on
 * walker_ being set.
 */
#include "game/presentation/weapons/WeaponHandShake.h"

#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"

namespace Olvex::Game {

using namespace Framework::Weapons;

void WeaponHandShake::Started() {
    walker_ = Find<WalkerLocomotion>();
    GameWeapon* weapon = walker_ && walker_->inventory() ? walker_->inventory()->equippedWeapon() : nullptr;
    if (!weapon) return;
    weapon->fireStarted.Add(this, &WeaponHandShake::HandleFireStarted);
    weapon->fireStoped.Add(this, &WeaponHandShake::HandleFireStopped);
    weapon->shoot.Add(this, &WeaponHandShake::HandleShoot);
}

void WeaponHandShake::HandleFireStarted(Weapon&) {
    // Looked up again for each burst, so the animation follows the weapon held now, which may be
    // none.
    const GameWeapon* weapon = walker_->inventory()->equippedWeapon();
    const bool shakes = weapon && weapon->animationType != PlayerAnimationType::Grenade;
    WalkerAnimatorManager& body = walker_->animatorManager();
    body.singleShot->setValue(shakes && weapon->firesSingleShots());
    // disableFireShake only holds back switching the shake on. For a grenade or no weapon, false
    // is still written, which ends an earlier shake.
    if (!shakes || !body.disableFireShake) body.isFiring->setValue(shakes);
}

void WeaponHandShake::HandleFireStopped(Weapon&) { walker_->animatorManager().isFiring->setValue(false); }

void WeaponHandShake::HandleShoot(Weapon&, const WeaponShootEventArgs&) { walker_->animatorManager().shot->Set(); }

} // namespace Olvex::Game
