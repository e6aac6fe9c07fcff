// A two-dimensional vector: a point, direction or size on a plane or the screen.
#pragma once

#include "engine/math/Math.h"

namespace Engine {

// A plain pair of floats that starts at zero. Arithmetic is built on the compound operators, and
// lengths and comparisons on squaredLength, so a change to one of those reaches the functions that
// rely on it.
struct Vector2 {
    float x = 0;
    float y = 0;

    // Only declared here, because the type is still incomplete inside its own body. The
    // definitions follow below it.
    static const Vector2 Zero, One, Up, Right;

    constexpr Vector2() = default;
    constexpr Vector2(float x, float y) : x(x), y(y) {}

    float length() const { return std::sqrt(squaredLength()); }
    // Enough for comparing lengths, and cheaper than length() as it needs no root.
    constexpr float squaredLength() const { return x * x + y * y; }
    Vector2 normalized() const; // zero if it is too short to have a direction
    void Normalize() { *this = normalized(); }

    static constexpr float Dot(const Vector2& a, const Vector2& b) { return a.x * b.x + a.y * b.y; }
    static float Distance(const Vector2& a, const Vector2& b);
    static float Angle(const Vector2& a, const Vector2& b); // 0..180
    static constexpr Vector2 Scale(const Vector2& a, const Vector2& b) { return {a.x * b.x, a.y * b.y}; }
    static constexpr Vector2 Min(const Vector2& a, const Vector2& b) {
        return {Math::Min(a.x, b.x), Math::Min(a.y, b.y)};
    }
    static constexpr Vector2 Max(const Vector2& a, const Vector2& b) {
        return {Math::Max(a.x, b.x), Math::Max(a.y, b.y)};
    }
    static Vector2 Lerp(const Vector2& from, const Vector2& to, float t);
    static Vector2 MoveTowards(const Vector2& current, const Vector2& target, float step);

    // Any index other than 0 means y; there is no range check.
    constexpr float& operator[](int axis) { return axis == 0 ? x : y; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : y; }

    constexpr Vector2 operator-() const { return {-x, -y}; }
    // The new vector is complete before it is assigned, so `v -= v` reads both old components and
    // gives zero.
    constexpr Vector2& operator+=(const Vector2& other) { return *this = {x + other.x, y + other.y}; }
    constexpr Vector2& operator-=(const Vector2& other) { return *this = {x - other.x, y - other.y}; }
    constexpr Vector2& operator*=(float factor) { return *this = {x * factor, y * factor}; }
    constexpr Vector2& operator/=(float divisor) { return *this = {x / divisor, y / divisor}; }

    // The left operand is taken by value, so the compound operator changes a copy and the caller's
    // vector stays as it was.
    friend constexpr Vector2 operator+(Vector2 a, const Vector2& b) { return a += b; }
    friend constexpr Vector2 operator-(Vector2 a, const Vector2& b) { return a -= b; }
    friend constexpr Vector2 operator*(Vector2 a, float factor) { return a *= factor; }
    friend constexpr Vector2 operator*(float factor, Vector2 a) { return a *= factor; }
    friend constexpr Vector2 operator/(Vector2 a, float divisor) { return a /= divisor; }
    // Equal up to rounding.
    friend constexpr bool operator==(const Vector2& a, const Vector2& b) {
        // Points less than 1e-5 apart are equal, whatever their size. This isn't transitive: 0 and
        // 0.000008 match, as do 0.000008 and 0.000016, but 0 and 0.000016 don't.
        return (a - b).squaredLength() < Math::SameSquaredDistance;
    }
};

// Being inline, the constants can be defined in a header that several sources include.
inline constexpr Vector2 Vector2::Zero{0, 0};
inline constexpr Vector2 Vector2::One{1, 1};
inline constexpr Vector2 Vector2::Up{0, 1};
inline constexpr Vector2 Vector2::Right{1, 0};

} // namespace Engine
