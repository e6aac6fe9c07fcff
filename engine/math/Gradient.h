// A colour that changes over 0..1: colours and opacities between keys of their own.
#pragma once

#include <vector>

#include "engine/math/Color.h"

namespace Engine {

struct Gradient {
    struct ColorKey {
        float time = 0;
        Color color; // its opacity doesn't count
    };
    struct AlphaKey {
        float time = 0;
        float alpha = 1;
    };

    // Both in order of time. Without keys it is white, or opaque.
    std::vector<ColorKey> colors;
    std::vector<AlphaKey> alphas;

    Color at(float time) const;
};

} // namespace Engine
