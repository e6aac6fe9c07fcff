// A colour of four bytes, as textures and meshes store it.
#pragma once

#include <cstdint>

#include "engine/math/Color.h"

namespace Engine {

struct ByteColor {
    uint8_t r = 0;
    uint8_t g = 0;
    uint8_t b = 0;
    uint8_t a = 0;

    constexpr ByteColor() = default;
    constexpr ByteColor(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    explicit ByteColor(const Color& color); // clamps each channel to 0..1, then rounds
    constexpr explicit operator Color() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }

    bool operator==(const ByteColor&) const = default;
};

} // namespace Engine
