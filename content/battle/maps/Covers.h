// The covers of a map, with their walls and their links.
#pragma once

#include <map>

#include "content/battle/maps/Layout.h"

namespace Olvex::Content {

// By their ids. The opponent's are their mirrors.
using PlayersCovers = std::map<uint16_t, Engine::Ref<Game::Cover>>;

// Into the two halves of the field. Sectors follow the world's axes only in the player's half: in the other they are
// turned with it, so that from both ends sector 0 lies ahead and 2 to the right.
PlayersCovers BuildCovers(const Layout& layout, Engine::Object& playersHalf, Engine::Object& opponentsHalf);

} // namespace Olvex::Content
