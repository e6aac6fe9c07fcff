// What a soldier holds in the menus.
#pragma once

#include "framework/managers/Inventory.h"

namespace Olvex::Game {

class UserData;

class MenuUnitInventory : public Framework::Managers::Inventory {
public:
    void Load(const UserData& record); // its primary weapon, as in a battle; nothing for an unknown one
};

} // namespace Olvex::Game
