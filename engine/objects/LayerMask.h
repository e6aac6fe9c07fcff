// A set of layers.
#pragma once

#include <cstdint>

namespace Engine {

// Holds a set of layers as one bit each, so that testing and combining sets are plain bit
// operations. Layers must lie between 0 and 31, since other shifts are undefined.
struct LayerMask {
    uint32_t bits = 0; // the lowest bit stands for layer 0

    static const LayerMask None, All;

    constexpr LayerMask() = default;
    constexpr explicit LayerMask(uint32_t bits) : bits(bits) {}
    template <class... Layers>
    static constexpr LayerMask Of(Layers... layers) { // from the layers' numbers
        // Layers 0 and 3 give 1 | 8 = 9; no layers give 0.
        return LayerMask((0u | ... | (1u << layers)));
    }

    // Shifts first: 9 >> 3 is 1, so 9 has layer 3.
    constexpr bool Has(int layer) const { return bits >> layer & 1; }

    constexpr LayerMask operator~() const { return LayerMask(~bits); }
    friend constexpr LayerMask operator|(LayerMask a, LayerMask b) { return LayerMask(a.bits | b.bits); }
    friend constexpr LayerMask operator&(LayerMask a, LayerMask b) { return LayerMask(a.bits & b.bits); }
    constexpr bool operator==(const LayerMask&) const = default;
};

// Defined outside because the type is still incomplete inside its own body.
inline constexpr LayerMask LayerMask::None(0);
inline constexpr LayerMask LayerMask::All(~0u);

} // namespace Engine
