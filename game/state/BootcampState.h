// How far the player has come in the boot camp, where the game teaches itself.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class BootcampState : int32_t { Camp1, Camp2, Camp3, Completed, None };

} // namespace Olvex::Game
