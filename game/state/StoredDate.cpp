/*
 * Turns the numbers in records into dates and repairs unusable ones in place. ReadDate only reads;
 * DateOr adds the check against the clock and writes its replacement back, so the next reading
 * finds a valid date.
 */
#include "game/state/StoredDate.h"

#include "framework/core/UniversalTime.h"

namespace Olvex::Game {

using Framework::UniversalTime;

namespace {

Engine::DateTime DateOr(const Engine::DateTime& otherwise, Saved<int64_t>& stored) {
    const auto date = ReadDate(stored());
    if (date && !IsAheadOfClock(*date)) return *date;
    // A readable date that gets here lies ahead of the clock, so it becomes the present even for
    // DateOrLongAgo.
    const Engine::DateTime instead = date ? UniversalTime::now() : otherwise;
    stored = instead.toBinary();
    return instead;
}

} // namespace

std::optional<Engine::DateTime> ReadDate(int64_t stored, int firstYear) {
    const auto date = Engine::DateTime::TryFromBinary(stored);
    return date && date->year() >= firstYear ? date : std::nullopt;
}

bool IsAheadOfClock(const Engine::DateTime& date) {
    return UniversalTime::isEverSynced() && date > UniversalTime::now();
}

Engine::DateTime DateOrNow(Saved<int64_t>& stored) { return DateOr(UniversalTime::now(), stored); }
Engine::DateTime DateOrLongAgo(Saved<int64_t>& stored) { return DateOr(Engine::DateTime(1, 2, 1), stored); }

Engine::DateTime DueDate(Saved<int64_t>& stored) {
    const auto date = ReadDate(stored());
    return date ? *date : DateOrNow(stored);
}

} // namespace Olvex::Game
