// A three-dimensional vector: a point, direction or size. x points right, y up, z forward.
#pragma once

#include "engine/math/Vector2.h"

namespace Engine {

// The components must stay three adjacent floats with nothing added: Crowd passes the address of x
// to Detour as a float array, and for path corners even a whole array of vectors.
struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    static const Vector3 Zero, One, Up, Down, Forward, Back, Right, Left;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z) : x(x), y(y), z(z) {}
    constexpr explicit Vector3(const Vector2& xy, float z = 0) : x(xy.x), y(xy.y), z(z) {}

    constexpr Vector2 xy() const { return {x, y}; }
    float length() const { return std::sqrt(squaredLength()); }
    // Avoids the root when lengths are only compared; the limit must then be squared too, so 0.5
    // becomes 0.25.
    constexpr float squaredLength() const { return x * x + y * y + z * z; }
    Vector3 normalized() const; // zero if it is too short to have a direction
    // A vector too short to have a direction becomes zero instead of keeping its value.
    void Normalize() { *this = normalized(); }

    static constexpr float Dot(const Vector3& a, const Vector3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
    static constexpr Vector3 Cross(const Vector3& a, const Vector3& b) {
        // The order matters, as swapping a and b negates the result: Right x Up is Forward, Up x
        // Right is Back. Parallel vectors give zero.
        return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    }
    static float Distance(const Vector3& a, const Vector3& b);
    static float Angle(const Vector3& a, const Vector3& b); // 0..180
    static constexpr Vector3 Scale(const Vector3& a, const Vector3& b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    // Works on each component by itself, so the result may equal neither input: (1, 5, 2) and (3,
    // 4, 2) give (1, 4, 2).
    static constexpr Vector3 Min(const Vector3& a, const Vector3& b) {
        return {Math::Min(a.x, b.x), Math::Min(a.y, b.y), Math::Min(a.z, b.z)};
    }
    static constexpr Vector3 Max(const Vector3& a, const Vector3& b) {
        return {Math::Max(a.x, b.x), Math::Max(a.y, b.y), Math::Max(a.z, b.z)};
    }
    static Vector3 Project(const Vector3& vector, const Vector3& onto); // zero if `onto` is zero
    // The normal may have any length, since Project divides it out; a zero normal leaves the
    // vector unchanged.
    static Vector3 ProjectOnPlane(const Vector3& vector, const Vector3& normal);
    static Vector3 ClampLength(const Vector3& vector, float max);

    // Interpolate, with t clamped to 0..1: in a straight line, or along an arc while the length changes evenly.
    static Vector3 Lerp(const Vector3& from, const Vector3& to, float t);
    static Vector3 Slerp(const Vector3& from, const Vector3& to, float t);

    // Move towards the target by at most the limit, without overshooting.
    static Vector3 MoveTowards(const Vector3& current, const Vector3& target, float step);
    static Vector3 RotateTowards(const Vector3& current, const Vector3& target, float degrees, float lengthStep);

    // See Math::SmoothDamp.
    static Vector3 SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity, float smoothTime,
                              float maxSpeed, float frameTime);

    // Any index other than 0 and 1 selects z.
    constexpr float& operator[](int axis) { return axis == 0 ? x : axis == 1 ? y : z; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }

    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3& operator+=(const Vector3& other) { return *this = {x + other.x, y + other.y, z + other.z}; }
    constexpr Vector3& operator-=(const Vector3& other) { return *this = {x - other.x, y - other.y, z - other.z}; }
    // The factor is passed by value, so v *= v.x scales all components by the old x.
    constexpr Vector3& operator*=(float factor) { return *this = {x * factor, y * factor, z * factor}; }
    // The divisor isn't checked: zero gives infinities or NaN, so callers test lengths first.
    constexpr Vector3& operator/=(float divisor) { return *this = {x / divisor, y / divisor, z / divisor}; }

    friend constexpr Vector3 operator+(Vector3 a, const Vector3& b) { return a += b; }
    friend constexpr Vector3 operator-(Vector3 a, const Vector3& b) { return a -= b; }
    friend constexpr Vector3 operator*(Vector3 a, float factor) { return a *= factor; }
    friend constexpr Vector3 operator*(float factor, Vector3 a) { return a *= factor; }
    friend constexpr Vector3 operator/(Vector3 a, float divisor) { return a /= divisor; }
    // Equal up to rounding.
    friend constexpr bool operator==(const Vector3& a, const Vector3& b) {
        // With this tolerance, a == b and b == c don't imply a == c. C++20 derives != from it, so
        // Crowd ignores differences this small when it checks whether an agent has moved or
        // reached the end of a link.
        return (a - b).squaredLength() < Math::SameSquaredDistance;
    }
};

// Defined outside the struct because a constexpr object needs its type to be complete; inline lets
// several source files include the definitions.
inline constexpr Vector3 Vector3::Zero{0, 0, 0};
inline constexpr Vector3 Vector3::One{1, 1, 1};
inline constexpr Vector3 Vector3::Up{0, 1, 0};
inline constexpr Vector3 Vector3::Down{0, -1, 0};
inline constexpr Vector3 Vector3::Forward{0, 0, 1};
inline constexpr Vector3 Vector3::Back{0, 0, -1};
inline constexpr Vector3 Vector3::Right{1, 0, 0};
inline constexpr Vector3 Vector3::Left{-1, 0, 0};

} // namespace Engine
