#include "game/state/StoredDate.h"

#include "framework/core/UniversalTime.h"

namespace Olvex::Game {
namespace {

Engine::DateTime DateOr(const Engine::DateTime& otherwise, Saved<int64_t>& stored) {
    if (const auto date = ReadDate(stored())) return *date;
    stored = otherwise.toBinary();
    return otherwise;
}

} // namespace

std::optional<Engine::DateTime> ReadDate(int64_t stored, int firstYear) {
    const auto date = Engine::DateTime::TryFromBinary(stored);
    return date && date->year() >= firstYear ? date : std::nullopt;
}

Engine::DateTime DateOrNow(Saved<int64_t>& stored) { return DateOr(Framework::UniversalTime::now(), stored); }
Engine::DateTime DateOrLongAgo(Saved<int64_t>& stored) { return DateOr(Engine::DateTime(1, 2, 1), stored); }

} // namespace Olvex::Game
