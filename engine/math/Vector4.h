// A four-dimensional vector.
#pragma once

#include "engine/math/Vector3.h"

namespace Engine {

// Follows Vector3 in its operators and tolerance, with w treated like the other components
// throughout.
struct Vector4 {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    static const Vector4 Zero, One;

    constexpr Vector4() = default;
    constexpr Vector4(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}
    // Explicit, so a Vector3 never turns into a Vector4 unnoticed. In homogeneous coordinates the
    // default w of 0 means a direction; a point needs 1.
    constexpr explicit Vector4(const Vector3& xyz, float w = 0) : x(xyz.x), y(xyz.y), z(xyz.z), w(w) {}

    // Drops w without dividing by it.
    constexpr Vector3 xyz() const { return {x, y, z}; }
    float length() const { return std::sqrt(squaredLength()); }
    // Includes w, so (3, 4, 0, 1) gives 26 where its xyz part alone gives 25.
    constexpr float squaredLength() const { return x * x + y * y + z * z + w * w; }

    static constexpr float Dot(const Vector4& a, const Vector4& b) {
        return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    }
    static constexpr Vector4 Lerp(const Vector4& from, const Vector4& to, float t) {
        // Outside 0..1, t yields an end point: 1.5 gives `to`, up to rounding.
        return from + (to - from) * Math::Clamp01(t);
    }

    // Any index other than 0, 1 and 2 selects w.
    constexpr float& operator[](int axis) { return axis == 0 ? x : axis == 1 ? y : axis == 2 ? z : w; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : axis == 2 ? z : w; }

    constexpr Vector4 operator-() const { return {-x, -y, -z, -w}; }
    constexpr Vector4& operator+=(const Vector4& other) {
        return *this = {x + other.x, y + other.y, z + other.z, w + other.w};
    }
    constexpr Vector4& operator-=(const Vector4& other) {
        return *this = {x - other.x, y - other.y, z - other.z, w - other.w};
    }
    constexpr Vector4& operator*=(float factor) { return *this = {x * factor, y * factor, z * factor, w * factor}; }
    constexpr Vector4& operator/=(float divisor) {
        return *this = {x / divisor, y / divisor, z / divisor, w / divisor};
    }

    // The left operand is taken by value, so += changes a copy and the caller's vector stays as it
    // was.
    friend constexpr Vector4 operator+(Vector4 a, const Vector4& b) { return a += b; }
    friend constexpr Vector4 operator-(Vector4 a, const Vector4& b) { return a -= b; }
    friend constexpr Vector4 operator*(Vector4 a, float factor) { return a *= factor; }
    friend constexpr Vector4 operator*(float factor, Vector4 a) { return a *= factor; }
    friend constexpr Vector4 operator/(Vector4 a, float divisor) { return a /= divisor; }
    // Equal up to rounding.
    friend constexpr bool operator==(const Vector4& a, const Vector4& b) {
        // Vectors that differ only in w are unequal once that difference squared reaches the
        // limit.
        return (a - b).squaredLength() < Math::SameSquaredDistance;
    }
};

inline constexpr Vector4 Vector4::Zero{0, 0, 0, 0};
inline constexpr Vector4 Vector4::One{1, 1, 1, 1};

} // namespace Engine
