// Helpers for repetition and variation in scenery.
#pragma once

#include <cmath>
#include <vector>

#include "content/models/Model.h"
#include "engine/math/Math.h"

namespace Olvex::Content {

inline float Chance(int seed) { return Noise(seed) / 2 + 0.5f; } // 0..1

// A value from -1 to 1 that changes smoothly, in waves of about 6 m.
inline float Swell(float x, float z) {
    return (std::sin(x * 1.1f + std::sin(z * 0.7f) * 2) + std::sin(z * 0.9f + std::sin(x * 0.6f + 1) * 2)) / 2;
}

// `first` for values up to `from`, `second` for values above `to`, and a mixture in between.
inline Paint Blend(Paint first, Paint second, float value, float from, float to) {
    return Color::Lerp(first, second, (value - from) / (to - from));
}

inline Paint Varied(Paint paint, int seed, float by = 0.08f) { return paint(1 + by * Noise(seed)); }

// Splits a length, centred at 0, into equal parts, and returns their middles.
inline std::vector<float> Spread(int count, float length) {
    std::vector<float> middles;
    for (int i = 0; i < count; ++i) middles.push_back(((i + 0.5f) / count - 0.5f) * length);
    return middles;
}

// Repeats the parts `count` times around the y axis.
inline void Around(Model& m, int count, const Model::Parts& parts) {
    for (int i = 0; i < count; ++i) m.At({}, {0, 360.0f * i / count, 0}, parts);
}

} // namespace Olvex::Content
