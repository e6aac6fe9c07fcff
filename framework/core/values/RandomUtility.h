// Random numbers of types that Engine::Random doesn't offer.
#pragma once

#include <cstdint>

namespace Olvex::Framework::RandomUtility {

// The maximum is never drawn, unless it isn't above the minimum: then the result is the minimum.
int64_t NextLong(int64_t minInclusive, int64_t maxExclusive);

} // namespace Olvex::Framework::RandomUtility
