/*
 * Draws a 64-bit number by joining four 16-bit draws and reducing them to the width of the range.
 */
#include "framework/core/values/RandomUtility.h"

#include "engine/time/Random.h"

namespace Olvex::Framework::RandomUtility {

int64_t NextLong(int64_t minInclusive, int64_t maxExclusive) {
    if (maxExclusive <= minInclusive) return minInclusive;
    // Unsigned, because the width of a range from a very low to a very high number doesn't fit
    // into int64_t.
    const uint64_t width = static_cast<uint64_t>(maxExclusive) - static_cast<uint64_t>(minInclusive);
    uint64_t bits = 0;
    for (int piece = 0; piece < 4; ++piece)
        bits = bits << 16 | static_cast<uint64_t>(Engine::Random::Range(0, 0x10000));
    // The remainder lies in 0..width - 1: from -5 to 5 the width is 10, and bits of 27 give -5 + 7
    // = 2.
    return static_cast<int64_t>(static_cast<uint64_t>(minInclusive) + bits % width);
}

} // namespace Olvex::Framework::RandomUtility
