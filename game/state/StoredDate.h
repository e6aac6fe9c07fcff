// Dates in the player's records, which are stored in the form of Engine::DateTime::toBinary.
#pragma once

#include <optional>

#include "engine/time/DateTime.h"

namespace Olvex::Game {

// None when it was never set, lies before the given year or can't be a date.
std::optional<Engine::DateTime> ReadDate(int64_t stored, int firstYear = 2);

} // namespace Olvex::Game
