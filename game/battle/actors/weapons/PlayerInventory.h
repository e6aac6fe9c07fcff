// The four weapons of a commander.
#pragma once

#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Game {

// At its start it loads them from the record that he fights for.
class PlayerInventory : public WalkerInventory {
public:
    Engine::Ref<Engine::Object> leftProp; // where the left hand holds things

    // Or none.
    GameWeapon* GetWeapon(WeaponClassType type) const;
    Framework::Managers::InventoryItem* GetWeaponItem(WeaponClassType type) const;
};

} // namespace Olvex::Game
