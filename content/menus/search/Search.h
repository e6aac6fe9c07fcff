// The way from the main page into a ranked battle.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddLocationChoice(Home& home);

// The page has an empty box "Deck" along its foot, beside the start button: 150 high and 920 or more wide.
void AddOpponentSearch(Home& home);

} // namespace Olvex::Content::Menus
