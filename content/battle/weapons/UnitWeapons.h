// The weapons of soldier units. The guns of machines are parts of the machines: see Guns.h.
#pragma once

#include "content/models/weapons/WeaponModel.h"

namespace Olvex::Game {
class GameWeapon;
}

namespace Olvex::Content::UnitWeapons {

// A template for a unit's `weaponPrefab`, with its interval and clip. The unit sets damage, spread and pool. Made at
// the first call. Throws for an unknown id, and for the shield, which isn't a weapon.
Engine::Object& TemplateOf(UnitWeapon id);
std::vector<UnitWeapon> Ids();

// Adds the weapon to the hand of a template that is being built. It can't be changed or dropped.
Game::GameWeapon& BuildInto(Engine::Object& hand, UnitWeapon id);

} // namespace Olvex::Content::UnitWeapons
