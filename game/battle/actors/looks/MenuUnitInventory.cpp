/*
 * Looks up the weapon named in a player's record, copies its model and puts the copy into the
 * inventory, leaving the hands as they were if either the weapon or its model is unknown.
 */
#include "game/battle/actors/looks/MenuUnitInventory.h"

#include "engine/objects/Scene.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/UserData.h"

namespace Olvex::Game {

void MenuUnitInventory::Load(const UserData& record) {
    const WeaponEntity* weapon = Weapons::instance()->GetWeapon(record.primaryWeapon());
    const Engine::Object* model = weapon ? Engine::Templates::Find(weapon->gamePath()) : nullptr;
    if (!model) return;
    auto& item = model->Copy().Need<Framework::Weapons::WeaponItem>();
    // Set before Pickup, so that the inventory already receives the item with its weapon's id.
    item.itemType = weapon->weaponId;
    Pickup(&item);
}

} // namespace Olvex::Game
