/*
 * Moves parts of a weapon in answer to its reload and shoot events. A reload starts a routine that
 * drops and later shows the magazine, and a watch during which the weapon's parent follows the
 * left hand. A shot moves the muzzle on to the next place.
 */
#include "game/battle/actors/weapons/aids/MovingParts.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/physics/Body.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Weapons::Weapon;
using Framework::Weapons::WeaponItem;
using Framework::Weapons::WeaponReloadEventArgs;
using Framework::Weapons::WeaponShootEventArgs;

namespace {
constexpr float DropInterval = 2;
}

// ---- The magazine ----

void WeaponReloadMagazine::Started() {
    setEnabled(false);
    auto* weapon = Find<Weapon>();
    if (!weapon) return;
    weapon->reload.Add(this, &WeaponReloadMagazine::HandleReload);
    if (disableOnShoot) weapon->shoot.Add(this, &WeaponReloadMagazine::HandleShoot);
}

void WeaponReloadMagazine::HandleReload(Weapon&, const WeaponReloadEventArgs&) { Start(Change()); }

Routine WeaponReloadMagazine::Change() {
    // A reload within DropInterval of the last drop lets no second magazine fall, but still goes
    // on to show the new one.
    if (clipRenderer && intervalWatch_.isOver()) DropOut();
    co_await Seconds(delayRender);
    // Also brings back a rocket that HandleShoot has hidden.
    Show(true);
}

void WeaponReloadMagazine::DropOut() {
    intervalWatch_.Begin(DropInterval);
    Show(false);
    if (!clipPrefab) return;
    const Place& seat = clipRenderer->place();
    if (auto* body = clipPrefab->Copy(seat.position(), seat.rotation()).Find<Body>()) {
        // The copy starts at rest, whatever motion it had before.
        body->setVelocity(Vector3::Zero);
        body->setAngularVelocity(Vector3::Zero);
    }
}

void WeaponReloadMagazine::Show(bool shown) const {
    if (clipRenderer) clipRenderer->setEnabled(shown);
    // Without this, the magazine would still be seen at the distances where another level of
    // detail is drawn.
    for (const Ref<Renderer>& lod : lods) lod->setEnabled(shown);
}

// ---- In the left hand ----

void WeaponReloadSyncRightProp::Created() {
    weapon_ = Find<Weapon>();
    if (weapon_) weapon_->reload.Add(this, &WeaponReloadSyncRightProp::HandleReload);
}

void WeaponReloadSyncRightProp::HandleReload(Weapon&, const WeaponReloadEventArgs&) { watch_.Begin(duration); }

void WeaponReloadSyncRightProp::LateStep() {
    // A reload that is broken off ends the following at once, even if the watch still runs.
    if (!watch_.isEnabled() || !weapon_ || !weapon_->isReloading()) return;
    if (watch_.isOver()) return watch_.End();
    // Looked for this late because the weapon joins a group only when it is picked up, after
    // Created.
    if (!inventory_) FindInventory();
    // A weapon that isn't in his hand must not be drawn to it.
    if (!inventory_ || inventory_->equippedWeapon() != weapon_.get()) return;
    const Place& hand = inventory_->leftProp->place();
    // Moves the parent, so the weapon keeps its own offset within it. Both the parent and leftProp
    // must exist.
    object().parent()->place().Set(hand.position(), hand.rotation());
}

void WeaponReloadSyncRightProp::FindInventory() {
    auto* item = Find<WeaponItem>();
    if (!item || !item->group()) return;
    inventory_ = dynamic_cast<PlayerInventory*>(item->group()->inventory());
    // Runs once for an inventory, since LateStep stops searching when it has one; so the handler
    // isn't added twice.
    if (inventory_) item->disarmed.Add(this, &WeaponReloadSyncRightProp::HandleDisarmed);
}

// ---- Barrels in turn ----

void WeaponSPCircle::Created() { object().Need<Weapon>().shoot.Add(this, &WeaponSPCircle::HandleShoot); }

void WeaponSPCircle::HandleShoot(Weapon& weapon, const WeaponShootEventArgs&) {
    if (spawnPositions.empty()) return;
    // The shot has already left, so this muzzle serves the next one. With three of them the order
    // is 0, 1, 2, 0.
    weapon.selectedProjectile().spawnPoint = spawnPositions.at(index_);
    index_ = (index_ + 1) % spawnPositions.size();
}

} // namespace Olvex::Game
