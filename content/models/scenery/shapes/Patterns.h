// How scenery repeats and varies.
#pragma once

#include <cmath>
#include <vector>

#include "content/models/Model.h"
#include "engine/math/Math.h"

namespace Olvex::Content {

inline float Chance(int seed) { return Noise(seed) / 2 + 0.5f; } // 0..1

// -1..1, in gentle waves some 6 m long.
inline float Swell(float x, float z) {
    return (std::sin(x * 1.1f + std::sin(z * 0.7f) * 2) + std::sin(z * 0.9f + std::sin(x * 0.6f + 1) * 2)) / 2;
}

// The first paint up to `from`, and the second from `to` on.
inline Paint Blend(Paint first, Paint second, float value, float from, float to) {
    return Color::Lerp(first, second, (value - from) / (to - from));
}

inline Paint Varied(Paint paint, int seed, float by = 0.08f) { return paint(1 + by * Noise(seed)); }

// The middles of equal parts of a length that lies about 0.
inline std::vector<float> Spread(int count, float length) {
    std::vector<float> middles;
    for (int i = 0; i < count; ++i) middles.push_back(((i + 0.5f) / count - 0.5f) * length);
    return middles;
}

// The parts `count` times, turned about the y axis.
inline void Around(Model& m, int count, const Model::Parts& parts) {
    for (int i = 0; i < count; ++i) m.At({}, {0, 360.0f * i / count, 0}, parts);
}

} // namespace Olvex::Content
