#include "game/state/StoredDate.h"

namespace Olvex::Game {

std::optional<Engine::DateTime> ReadDate(int64_t stored, int firstYear) {
    const auto date = Engine::DateTime::TryFromBinary(stored);
    return date && date->year() >= firstYear ? date : std::nullopt;
}

} // namespace Olvex::Game
