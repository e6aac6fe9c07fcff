// The player's progress in the boot camp, the first battles, which teach the game.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class BootcampState : int32_t { Camp1, Camp2, Camp3, Completed, None };

} // namespace Olvex::Game
