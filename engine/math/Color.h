// A colour: red, green, blue and opacity, as a rule in 0..1.
#pragma once

#include "engine/math/Math.h"

namespace Engine {

// Does arithmetic on four float channels, with opacity treated like the others. The binary
// operators take their left side by value and apply the compound ones to that copy; Lerp and the
// comparison build on them. Results aren't clamped, so sums may leave 0..1.
struct Color {
    float r = 0;
    float g = 0;
    float b = 0;
    float a = 0;

    // Only declared here, because Color is incomplete inside its own body; the values follow the
    // struct.
    static const Color White, Black, Grey, Clear, Red, Green, Blue, Yellow;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}

    constexpr Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Clamping t keeps the result between both colours: from 0.2 to 0.6, a t of 0.25 gives 0.3 and
    // a t of 2 gives 0.6.
    static constexpr Color Lerp(const Color& from, const Color& to, float t) {
        return from + (to - from) * Math::Clamp01(t);
    }

    constexpr Color& operator+=(const Color& other) {
        return *this = {r + other.r, g + other.g, b + other.b, a + other.a};
    }
    constexpr Color& operator-=(const Color& other) {
        return *this = {r - other.r, g - other.g, b - other.b, a - other.a};
    }
    constexpr Color& operator*=(const Color& tint) { return *this = {r * tint.r, g * tint.g, b * tint.b, a * tint.a}; }
    constexpr Color& operator*=(float factor) { return *this = {r * factor, g * factor, b * factor, a * factor}; }

    friend constexpr Color operator+(Color a, const Color& b) { return a += b; }
    friend constexpr Color operator-(Color a, const Color& b) { return a -= b; }
    friend constexpr Color operator*(Color a, const Color& tint) { return a *= tint; }
    friend constexpr Color operator*(Color a, float factor) { return a *= factor; }
    // Equal up to rounding.
    friend constexpr bool operator==(const Color& a, const Color& b) {
        // Compares the squared distance over all four channels, so colours that differ only in
        // opacity can be unequal.
        const Color gap = a - b;
        return gap.r * gap.r + gap.g * gap.g + gap.b * gap.b + gap.a * gap.a < Math::SameSquaredDistance;
    }
};

inline constexpr Color Color::White{1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0};
inline constexpr Color Color::Grey{0.5f, 0.5f, 0.5f};
inline constexpr Color Color::Clear{0, 0, 0, 0};
inline constexpr Color Color::Red{1, 0, 0};
inline constexpr Color Color::Green{0, 1, 0};
inline constexpr Color Color::Blue{0, 0, 1};
inline constexpr Color Color::Yellow{1, 1, 0};

} // namespace Engine
