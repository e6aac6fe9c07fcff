// Conversions from floating point to whole numbers, one for each kind of rounding.
#pragma once

#include <cmath>
#include <concepts>
#include <limits>

namespace Engine::Round {

// All conversions go through this one. Values that don't fit into the type become its limit, and NaN becomes 0.
template <std::integral T = int>
T TowardsZero(double value) {
    using Limits = std::numeric_limits<T>;
    if (std::isnan(value)) return 0;
    if (value >= static_cast<double>(Limits::max())) return Limits::max();
    if (value <= static_cast<double>(Limits::min())) return Limits::min();
    return static_cast<T>(value);
}

template <std::integral T = int>
T Down(double value) {
    return TowardsZero<T>(std::floor(value));
}
template <std::integral T = int>
T Up(double value) {
    return TowardsZero<T>(std::ceil(value));
}
// To the nearest number. A half is rounded to the even neighbour, or away from zero.
template <std::integral T = int>
T HalfToEven(double value) {
    return TowardsZero<T>(std::nearbyint(value));
}
template <std::integral T = int>
T HalfAway(double value) {
    return TowardsZero<T>(std::round(value));
}

// Rounds to this many decimals.
inline double HalfToEven(double value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    return std::nearbyint(value * scale) / scale;
}

} // namespace Engine::Round
