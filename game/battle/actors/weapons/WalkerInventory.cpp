/*
 * Finds the weapon behind an inventory item, and drops or shows the one in hand.
 */
#include "game/battle/actors/weapons/WalkerInventory.h"

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/time/Random.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float TossUp = 3; // impulse upwards; backwards it is 1
constexpr float MostTorque = 100;

void Toss(Body& body, const Vector3& forward) {
    // Comes first, since forces don't move a kinematic body.
    body.setKinematic(false);
    body.setVelocity(Vector3::Zero);
    body.AddForce({-forward.x, TossUp, -forward.z}, ForceMode::Impulse);
    // One random number serves all three axes, and its sign decides the direction of the tumble.
    body.AddLocalTorque(Vector3::One * Random::Range(-MostTorque, MostTorque));
}

} // namespace

// Called many times a frame, so it doesn't search the item's components.
GameWeapon* WalkerInventory::WeaponOf(const Framework::Managers::InventoryItem* item) {
    // A cast of none gives none, so callers may pass an empty hand.
    const auto* weaponItem = dynamic_cast<const Framework::Weapons::WeaponItem*>(item);
    return weaponItem ? dynamic_cast<GameWeapon*>(weaponItem->weapon()) : nullptr;
}

GameWeapon* WalkerInventory::equippedWeapon() const {
    return groups.empty() ? nullptr : WeaponOf(groups.front().equippedItem());
}

void WalkerInventory::DropEquipped() {
    // Switched off before the drop, or the group could put the next weapon into the dead figure's
    // hand.
    groups.at(0).autoEquip = false;
    // Fetched before the drop, after which the group no longer has it as its equipped item.
    GameWeapon* weapon = equippedWeapon();
    if (!weapon) return;
    weapon->EnableLaser(false);
    Drop(*groups.front().equippedItem());
    if (auto* body = weapon->Find<Body>()) Toss(*body, place().forward());
}

void WalkerInventory::WPVisible() {
    if (GameWeapon* weapon = equippedWeapon()) weapon->SetVisible(true);
}

} // namespace Olvex::Game
