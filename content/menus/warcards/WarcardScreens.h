// The page of the warcards: deck, collection and crafting.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

// After the search for an opponent and the store: it also puts the deck into the one and the packs into the other.
void AddWarcardScreens(Home& home);

} // namespace Olvex::Content::Menus
