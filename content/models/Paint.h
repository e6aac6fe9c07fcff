// The colours and materials of a model's shapes.
#pragma once

#include <cstdint>

#include "engine/math/Color.h"

namespace Olvex::Content {

// A colour, written as 0xRRGGBB. For some paints it is only the brightness, and the actual colour comes from elsewhere.
struct Paint : Engine::Color {
    // Each of these becomes a submesh with its own material.
    enum class Coat : uint8_t {
        Plain,
        Side, // the colour of the side, blue or red: see SideColor
        Glow  // for lamps and embers, which are as bright in the shade as in the sun
    };
    static constexpr int SwatchCount = 8; // the number of colours in a skin; the first one is white

    Coat coat = Coat::Plain;
    uint8_t swatch = 0;

    constexpr Paint(int hex = 0) : Color(Channel(hex >> 16), Channel(hex >> 8), Channel(hex)) {}
    constexpr Paint(const Color& color) : Color(color) {}

    // A colour of the model's skin, counted from 1: see MakeSkin.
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

    // The same colour, lighter or darker: Olive(0.8f).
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
