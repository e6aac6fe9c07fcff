// The steps from the main page to a ranked battle: the choice of a map, and the search for an opponent.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddLocationChoice(Home& home);

// The search page has an empty box "Deck" beside the start button, 150 high and at least 920 wide. AddWarcardScreens
// fills it.
void AddOpponentSearch(Home& home);

} // namespace Olvex::Content::Menus
