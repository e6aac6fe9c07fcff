// What a soldier holds in the menus.
#pragma once

#include "framework/managers/Inventory.h"

namespace Olvex::Game {

class UserData;

class MenuUnitInventory : public Framework::Managers::Inventory {
public:
    void Load(const UserData& record); // takes the record's primary weapon, as in a battle; nothing if it is unknown
};

} // namespace Olvex::Game
