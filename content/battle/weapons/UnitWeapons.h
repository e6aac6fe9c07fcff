// The weapons that soldier units carry. The guns of machines are built into them: see Guns.h.
#pragma once

#include "content/models/weapons/WeaponModel.h"

namespace Olvex::Game {
class GameWeapon;
}

namespace Olvex::Content::UnitWeapons {

// A template for a unit's `weaponPrefab`, with its pace and clip; damage, spread and pool are the unit's to give. It is
// made when it is first asked for. An unknown id is an error, and so is the shield, which fires nothing.
Engine::Object& TemplateOf(UnitWeapon id);
std::vector<UnitWeapon> Ids();

// The same as a part of a template that is being built: it stays in that hand for good.
Game::GameWeapon& BuildInto(Engine::Object& hand, UnitWeapon id);

} // namespace Olvex::Content::UnitWeapons
