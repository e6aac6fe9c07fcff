// The card pool: warcards that the members of a squad lend each other.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class SquadPage;
}

namespace Olvex::Content::Menus {

void AddCardPool(Engine::Object& tab, Game::SquadPage& page); // while one of its panels is open, `page` can't be left

} // namespace Olvex::Content::Menus
