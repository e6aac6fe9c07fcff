// How a figure stands in a cover.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class Posture : int32_t { Unknown, Standing, Crouched, Prone };

// The side to which it leans out. A cover in the open has none.
enum class CoverDirection : int32_t { Left = -1, Center = 0, Right = 1 };

} // namespace Olvex::Game
