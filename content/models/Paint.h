// What the shapes of a model are painted with.
#pragma once

#include <cstdint>

#include "engine/math/Color.h"

namespace Olvex::Content {

// A colour, written as 0xRRGGBB. Some are only a brightness and take their colour from elsewhere.
struct Paint : Engine::Color {
    // Each coat of a model is a part of its mesh, with a material of its own.
    enum class Coat : uint8_t {
        Plain,
        Side, // blue or red: see SideColor
        Glow  // lamps and embers, as bright in the shade as in the sun
    };
    static constexpr int SwatchCount = 8; // of a skin, the first one being white

    Coat coat = Coat::Plain;
    uint8_t swatch = 0;

    constexpr Paint(int hex = 0) : Color(Channel(hex >> 16), Channel(hex >> 8), Channel(hex)) {}
    constexpr Paint(const Color& color) : Color(color) {}

    // The colour that the model's skin has in this place, from 1: see MakeSkin.
    static constexpr Paint Swatch(uint8_t swatch) {
        Paint paint(0xffffff);
        paint.swatch = swatch;
        return paint;
    }

    constexpr Paint In(Coat other) const {
        Paint paint = *this;
        paint.coat = other;
        return paint;
    }
    constexpr Paint glowing() const { return In(Coat::Glow); }

    // Lighter or darker: Olive(0.8f).
    constexpr Paint operator()(float brightness) const {
        Paint paint = *this;
        paint.r *= brightness;
        paint.g *= brightness;
        paint.b *= brightness;
        return paint;
    }

private:
    static constexpr float Channel(int bits) { return static_cast<float>(bits & 255) / 255; }
};

} // namespace Olvex::Content
