// The total power, a single number by which players are compared and matched.
#pragma once

namespace Olvex::Game {

// The sum for the player's rank, equipped weapons and selected units. 0 before the catalogue exists.
int AllPower();

} // namespace Olvex::Game
