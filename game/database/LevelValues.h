// How a level becomes a value, alike for weapons, units and abilities.
#pragma once

#include <algorithm>

#include "engine/math/Round.h"
#include "framework/core/values/MinMax.h"

namespace Olvex::Game {

// How far a level lies between two others, 0 to 1. Where there is no way to go, all of it is gone.
inline float ShareOfLevels(int level, int from, int to) {
    return to <= from ? 1 : std::clamp(static_cast<float>(level - from) / static_cast<float>(to - from), 0.0f, 1.0f);
}

// Rounded down, unlike the range's own Lerp.
inline int ValueAt(const Framework::MinMaxInt& range, float share) {
    const Framework::MinMax ends{static_cast<float>(range.min), static_cast<float>(range.max)};
    return Engine::Round::Down(ends.min + ends.delta() * std::clamp(share, 0.0f, 1.0f));
}

} // namespace Olvex::Game
