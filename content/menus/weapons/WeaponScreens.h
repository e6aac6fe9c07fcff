// The weapons page: the lists at its start, the model in the middle, the values at its end.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddWeaponScreens(Home& home);

} // namespace Olvex::Content::Menus
