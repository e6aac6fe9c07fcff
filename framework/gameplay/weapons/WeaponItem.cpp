/*
 * Ties a weapon to the inventory that holds it. While it is held, its colliders are off, its
 * bullets spare the holder's colliders and the holder is its owner; Drop undoes this. The holder
 * is looked up through the item's group at each call, so the group must be set before Pickup and
 * Equip and must last until Drop is done.
 */
#include "framework/gameplay/weapons/WeaponItem.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/sounds/WeaponSoundBase.h"
#include "framework/managers/Inventory.h"
#include "framework/presentation/modules/Delays.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

void WeaponItem::GetReferences() {
    InventoryItem::GetReferences();
    weapon_ = Find<Weapon>();
    delayRender_ = Find<Modules::DelayRender>();
    renderer_ = Find<Renderer>();
    const std::vector<Collider*> colliders = object().FindAll<Collider>();
    colliders_.assign(colliders.begin(), colliders.end());
}

Object* WeaponItem::holder() const {
    const Managers::InventoryGroup* holding = group();
    // None while the item is in no group, or in a group without an inventory.
    return holding && holding->inventory() ? &holding->inventory()->object() : nullptr;
}

// ---- Pick up, equip, drop ----

void WeaponItem::Pickup() {
    SetTangible(false);
    SpareHolder(true);
    EnableCache(false);
    SetWeaponOwner();
}

void WeaponItem::Equip() {
    SetTangible(false);
    if (!weapon_) return;
    // The tag is the weapon's side, so bullets and flames count as the holder's.
    if (holder()) object().setTag(holder()->tag());
    if (delayRender_ && renderer_) {
        renderer_->setEnabled(false);
        delayRender_->setEnabled(false); // enabling it restarts its delay
        delayRender_->setEnabled(true);
    }
    SetWeaponOwner();
}

void WeaponItem::Disarm() {
    if (!weapon_) return;
    if (weapon_->isFiring()) weapon_->StopFire();
    if (weapon_->sound()) weapon_->sound()->CancelReloadSound();
}

void WeaponItem::Drop() {
    SetTangible(true);
    if (weapon_) {
        if (weapon_->isFiring()) weapon_->StopFire();
        // Needs the same holder as in Pickup, or the colliders added there would stay in the
        // weapon's list.
        SpareHolder(false);
        if (physicsBody()) physicsBody()->setVelocity(Vector3::Zero);
    }
    EnableCache(true);
    ResetWeaponOwner();
}

void WeaponItem::AddAmmo(InventoryItem& sameItem) {
    const Weapon* other = sameItem.Find<Weapon>();
    if (!weapon_ || !other) return;
    for (size_t slot = 0; slot < other->projectiles.size(); ++slot) {
        // Slots are matched by index, and the other weapon's clip counts as well as its spare.
        // This weapon needs at least as many slots as the other, since AddAmmo throws for an index
        // without a slot.
        weapon_->AddAmmo(static_cast<int>(slot), other->projectiles[slot].totalAmmo());
    }
}

// ---- Helpers ----

void WeaponItem::SetTangible(bool tangible) {
    for (const Ref<Collider>& collider : colliders_) {
        if (collider) collider->setEnabled(tangible);
    }
    if (trigger) trigger->setActive(tangible);
}

void WeaponItem::SpareHolder(bool spare) {
    if (!weapon_ || !holder()) return;
    for (Collider* collider : holder()->FindAll<Collider>()) {
        if (spare) {
            weapon_->AddIgnoreCollider(*collider);
        } else {
            weapon_->RemoveIgnoreCollider(*collider);
        }
    }
}

void WeaponItem::EnableCache(bool enable) {
    if (auto* life = Find<CacheLifeTime>()) life->setEnabled(enable);
}

void WeaponItem::SetWeaponOwner() {
    if (weapon_ && holder()) weapon_->owner = holder();
}

void WeaponItem::ResetWeaponOwner() {
    // An owner that was set to some other object is left alone.
    if (weapon_ && weapon_->owner == holder()) weapon_->owner = nullptr;
}

} // namespace Olvex::Framework::Weapons
