// Who wears and carries what.
#pragma once

#include <optional>

#include "content/models/figures/dress/Outfit.h"
#include "content/models/weapons/WeaponModel.h"
#include "game/state/SoldierNames.h"
#include "game/state/UnitNames.h"

namespace Olvex::Content {

struct Role {
    const char* name;
    UnitWeapon weapon;
    Outfit outfit;
    std::vector<Uniform> furtherSkins = {}; // the enemy wears the first of them, unless the player does
    std::optional<UnitWeapon> leftWeapon = {};
    Piece hair = nullptr; // that can be dyed
};

// An unknown id is an error.
const Role& RoleOf(Game::UnitNames id);
const Role& RoleOf(Game::SoldierNames id);

} // namespace Olvex::Content
