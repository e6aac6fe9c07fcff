// From which rank on commanders don't become smarter.
#pragma once

namespace Olvex::Game {

inline constexpr float SmartestRank = 60;

} // namespace Olvex::Game
