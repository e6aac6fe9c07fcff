// Draws that the engine's Random does not have.
#pragma once

#include <cstdint>

namespace Olvex::Framework::RandomUtility {

// From the minimum up to, but not including, the maximum; the minimum when the maximum is not above it.
int64_t NextLong(int64_t minInclusive, int64_t maxExclusive);

} // namespace Olvex::Framework::RandomUtility
