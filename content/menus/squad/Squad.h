// The squad's page. It shows the player's own squad in seven tabs, or the ways to get one.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddSquadPage(Home& home);

} // namespace Olvex::Content::Menus
