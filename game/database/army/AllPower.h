// The one number by which players are compared and matched.
#pragma once

namespace Olvex::Game {

// Of the player's rank, equipped weapons and selected units. 0 before the catalogue is there.
int AllPower();

} // namespace Olvex::Game
