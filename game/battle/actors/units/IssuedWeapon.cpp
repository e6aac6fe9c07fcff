/*
 * Prepares a pool of a soldier's weapon and later arms him with a copy. Pool needs the unit's tag,
 * and its true only says that the side is known, not that a pool was made. Take spawns the copy,
 * lets the inventory equip it and then sets up whatever weapon is in the hand.
 */
#include "game/battle/actors/units/IssuedWeapon.h"

#include "engine/objects/Object.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/managers/InventoryItem.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/flow/spawning/UnitCache.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Object;

namespace {

constexpr int MostPooled = 3;
constexpr Engine::Vector3 OutOfSight{-1000, -1000, -1000};

} // namespace

bool IssuedWeapon::Pool(const UnitActor& unit, Object& weaponPrefab) {
    // Without a tag the unit would count as an enemy and could fill the wrong pool.
    if (unit.object().tag() == "Untagged") return false;
    CacheGroup* pools = UnitCache::GetGroup(unit.actorType());
    if (pools && weaponPrefab.Find<CacheBehavior>() && !pools->Holds(weaponPrefab)) {
        pools->Add(weaponPrefab, std::min(unit.entity()->maxAlive, MostPooled));
    }
    return true;
}

GameWeapon* IssuedWeapon::Take(UnitActor& unit, WalkerInventory& inventory, Object* weaponPrefab) {
    if (weaponPrefab) {
        Object* taken = CacheManager::Spawn(weaponPrefab, OutOfSight, {}, unit.object().tag());
        // Set before Pickup, so that the weapon goes straight into the hand.
        inventory.groups.at(0).autoEquip = true;
        inventory.Pickup(taken->Find<Managers::InventoryItem>());
    }
    GameWeapon* weapon = inventory.equippedWeapon();
    if (!weapon) return nullptr;
    unit.ConfigWeapon(weapon, 0);
    weapon->selectedProjectile().setClipAmmo(weapon->selectedProjectile().clipSize);
    return weapon;
}

} // namespace Olvex::Game
