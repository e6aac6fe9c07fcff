// How a figure stands in a cover.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class Posture : int32_t { Unknown, Standing, Crouched, Prone };

// The side to which a figure leans out of its cover. Covers in the open have Center.
enum class CoverDirection : int32_t { Left = -1, Center = 0, Right = 1 };

} // namespace Olvex::Game
