// Reads dates from the player's records, where they have the form of Engine::DateTime::toBinary.
#pragma once

#include <optional>

#include "engine/time/DateTime.h"
#include "game/state/StateRecord.h"

namespace Olvex::Game {

// None if the date was never set, is invalid or lies before `firstYear`.
std::optional<Engine::DateTime> ReadDate(int64_t stored, int firstYear = 2);

// If ReadDate finds no date, these store one and return it. DateOrNow is for waiting times, which then begin at the
// first reading; DateOrLongAgo is for things that should count as over.
// A stored date in the future was written while the device's clock was wrong, so it is replaced by the present.
// Otherwise the player might have to wait for a year.
Engine::DateTime DateOrNow(Saved<int64_t>& stored);
Engine::DateTime DateOrLongAgo(Saved<int64_t>& stored);

// Stores and returns the present if there is no date; a date in the future is valid here.
Engine::DateTime DueDate(Saved<int64_t>& stored);

bool IsAheadOfClock(const Engine::DateTime& date); // false while the right time is unknown

} // namespace Olvex::Game
