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
// A date of the past that lies ahead was written while the clock was wrong, and becomes now: what waits for a time after
// it would otherwise wait for a year.
Engine::DateTime DateOrNow(Saved<int64_t>& stored);
Engine::DateTime DateOrLongAgo(Saved<int64_t>& stored);

Engine::DateTime DueDate(Saved<int64_t>& stored); // likewise now if there is none, but it may lie ahead

bool IsAheadOfClock(const Engine::DateTime& date); // as far as the clock is known to be right

} // namespace Olvex::Game
