// A colour that changes over 0..1. Colours and opacities have separate keys.
#pragma once

#include <vector>

#include "engine/math/Color.h"

namespace Engine {

struct Gradient {
    struct ColorKey {
        float time = 0;
        Color color; // its alpha is ignored
    };
    struct AlphaKey {
        float time = 0;
        float alpha = 1;
    };

    // Both are in order of time. Without keys the gradient is white and opaque.
    std::vector<ColorKey> colors;
    std::vector<AlphaKey> alphas;

    Color at(float time) const;
};

} // namespace Engine
