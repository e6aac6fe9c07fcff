// The squad's page: the ways to a squad, or the player's own with its seven tabs.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddSquadPage(Home& home);

} // namespace Olvex::Content::Menus
