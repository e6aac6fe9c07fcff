// The weapons that soldier units carry. The guns of machines are built into them: see Gun.h.
#pragma once

#include "content/models/weapons/WeaponModel.h"

namespace Olvex::Content::UnitWeapons {

// A pooled template, for a unit's `weaponPrefab`. It has its pace, clip and spread; its damage is the unit's to set.
// It is made when it is first asked for; an unknown id is an error.
Engine::Object& TemplateOf(UnitWeapon id);

} // namespace Olvex::Content::UnitWeapons
