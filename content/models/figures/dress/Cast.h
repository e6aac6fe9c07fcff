// The clothes and weapons of all figures.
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
    std::vector<Uniform> furtherSkins = {}; // an enemy wears the first one, unless the player has chosen a further skin
    std::optional<UnitWeapon> leftWeapon = {};
    Piece hair = nullptr; // hair that can be coloured
};

// These throw for an unknown id.
const Role& RoleOf(Game::UnitNames id);
const Role& RoleOf(Game::SoldierNames id);

} // namespace Olvex::Content
