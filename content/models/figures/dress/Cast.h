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
    // Other colours that the player can choose. His enemies wear the first of these while he wears the outfit's own
    // colours. If he has chosen others, his enemies wear the outfit's own.
    std::vector<Uniform> furtherSkins = {};
    std::optional<UnitWeapon> leftWeapon = {};
    Piece hair = nullptr; // hair that can be coloured
};

// These throw for an unknown id.
const Role& RoleOf(Game::UnitNames id);
const Role& RoleOf(Game::SoldierNames id);

// Whether his outfit is an invader's. Invaders only fight against players, so they show the enemy's colour everywhere,
// and can't wear what players choose.
bool IsInvader(Game::UnitNames id);
bool IsInvader(Game::SoldierNames id);

} // namespace Olvex::Content
