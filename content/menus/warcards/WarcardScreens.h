// The warcards page, with tabs for the deck, the collection and crafting.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

// To be called after the search for an opponent and the store, since it also adds the deck and the packs to them.
void AddWarcardScreens(Home& home);

} // namespace Olvex::Content::Menus
