// The weapons page, with lists at the start, the model in the middle, and the weapon's values at the end.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddWeaponScreens(Home& home);

} // namespace Olvex::Content::Menus
