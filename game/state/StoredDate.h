// Dates in the player's records, which are stored in the form of Engine::DateTime::toBinary.
#pragma once

#include <optional>

#include "engine/time/DateTime.h"
#include "game/state/StateRecord.h"

namespace Olvex::Game {

// None when it was never set, lies before the given year or can't be a date.
std::optional<Engine::DateTime> ReadDate(int64_t stored, int firstYear = 2);

// Where ReadDate finds none, these store a date first: a waiting time begins when it is first asked for, and what lasts
// for a while is long over.
Engine::DateTime DateOrNow(Saved<int64_t>& stored);
Engine::DateTime DateOrLongAgo(Saved<int64_t>& stored);

} // namespace Olvex::Game
