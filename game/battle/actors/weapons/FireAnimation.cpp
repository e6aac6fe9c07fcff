/*
 * Links one weapon at a time to the figure's animator. Enabled and each change in the inventory's
 * first group choose the weapon, ListenTo moves the event handlers over to it, and the handlers
 * set the animator's parameters. A shot that is delayed goes from OnFireStarted to FrameStep by
 * way of checkForDelay_.
 */
#include "game/battle/actors/weapons/FireAnimation.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"

namespace Olvex::Game {

using namespace Framework::Weapons;

void FireAnimation::AddTo(Engine::Object& figure) {
    if (figure.Find<WalkerInventory>() && !figure.Find<FireAnimation>()) figure.Add<FireAnimation>();
}

void FireAnimation::Created() {
    walker_ = &object().Need<WalkerLocomotion>();
    // The inventory must already have its first group here.
    object().Need<WalkerInventory>().groups.at(0).equippedItemChanged.Add(this, &FireAnimation::OnEquipped);
}

// A weapon equipped earlier raises no event any more, so the present one is picked up here.
void FireAnimation::Enabled() { ListenTo(object().Need<WalkerInventory>().equippedWeapon()); }

void FireAnimation::Disabled() {
    ListenTo(nullptr);
    checkForDelay_ = false;
}

void FireAnimation::ListenTo(GameWeapon* weapon) {
    // The old handlers go first, so a weapon that is passed twice in a row is still heard only
    // once.
    if (weapon_) {
        weapon_->fireStarted.Remove(this, &FireAnimation::OnFireStarted);
        weapon_->fireStoped.Remove(this, &FireAnimation::OnFireStoped);
        weapon_->shoot.Remove(this, &FireAnimation::OnShoot);
    }
    weapon_ = weapon;
    if (!weapon) return;
    weapon->fireStarted.Add(this, &FireAnimation::OnFireStarted);
    weapon->fireStoped.Add(this, &FireAnimation::OnFireStoped);
    weapon->shoot.Add(this, &FireAnimation::OnShoot);
}

void FireAnimation::OnEquipped(Framework::Managers::InventoryGroup&) {
    ListenTo(walker_->inventory()->equippedWeapon());
    if (weapon_) animator().singleShot->setValue(weapon_->firesSingleShots());
    // Done at every change, also to empty hands, since a reload belongs to the weapon that was
    // held before.
    walker_->CancelReload();
}

void FireAnimation::OnFireStarted(Weapon&) {
    // A grenade is never shown as continuous fire: both flags are cleared, and its throw reaches
    // the animator through OnShoot.
    if (weapon_->animationType == PlayerAnimationType::Grenade) {
        animator().singleShot->setValue(false);
        animator().isFiring->setValue(false);
        return;
    }
    animator().singleShot->setValue(weapon_->firesSingleShots());
    if (animator().disableFireShake) return;
    if (weapon_->isShootDelayed()) {
        checkForDelay_ = true;
    } else {
        animator().isFiring->setValue(true);
    }
}

void FireAnimation::FrameStep() {
    // Waits until the delay is over while the weapon still fires. If the trigger is let go sooner,
    // OnFireStoped clears the flag and isFiring is never set.
    if (!checkForDelay_ || !weapon_ || weapon_->isShootDelayed() || !weapon_->isFiring()) return;
    checkForDelay_ = false;
    animator().isFiring->setValue(true);
}

void FireAnimation::OnFireStoped(Weapon&) {
    animator().isFiring->setValue(false);
    checkForDelay_ = false;
}

void FireAnimation::OnShoot(Weapon&, const WeaponShootEventArgs&) { animator().shot->Set(); }

WalkerAnimatorManager& FireAnimation::animator() const { return walker_->animatorManager(); }

} // namespace Olvex::Game
