// The covers of a map with their walls, and the links by which figures find the next cover.
#pragma once

#include <map>

#include "content/battle/maps/Layout.h"

namespace Olvex::Content {

// The player's covers by their ids. Each has a mirrored one on the opponent's side.
using PlayersCovers = std::map<uint16_t, Engine::Ref<Game::Cover>>;

// Builds the covers of both halves of the field. The links sort the neighbours of a cover into sectors of directions.
// For both sides sector 0 is straight ahead and sector 2 to the right.
PlayersCovers BuildCovers(const Layout& layout, Engine::Object& playersHalf, Engine::Object& opponentsHalf);

} // namespace Olvex::Content
