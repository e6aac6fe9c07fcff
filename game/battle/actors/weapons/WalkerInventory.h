// The weapons of a figure on foot.
#pragma once

#include "framework/managers/Inventory.h"

namespace Olvex::Game {

class GameWeapon;

// All of them lie in its first group.
class WalkerInventory : public Framework::Managers::Inventory {
public:
    GameWeapon* equippedWeapon() const; // or none
    void DropEquipped();                // at the figure's death: the weapon tumbles away
    void WPVisible();                   // for a clip's event: shows the weapon in hand

protected:
    static GameWeapon* WeaponOf(const Framework::Managers::InventoryItem* item); // none without an item
};

} // namespace Olvex::Game
