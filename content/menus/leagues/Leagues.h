// The page about the player's league, and the dialogs at the end of a season.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddLeagues(Home& home);

} // namespace Olvex::Content::Menus
