// A rotation. Positive angles about the y axis turn z towards x, so a direction's heading is atan2(x, z).
#pragma once

#include "engine/math/Vector3.h"

namespace Engine {

struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    static const Quaternion Identity;

    constexpr Quaternion() = default;
    constexpr Quaternion(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}

    // Rotates first about z (roll), then x (pitch; positive looks down), then y (yaw).
    static Quaternion Euler(float x, float y, float z);
    static Quaternion Euler(const Vector3& angles) { return Euler(angles.x, angles.y, angles.z); }
    Vector3 eulerAngles() const; // each in [0, 360); the roll is 0 when looking straight up or down

    static Quaternion AngleAxis(float degrees, const Vector3& axis);
    void ToAngleAxis(float& degrees, Vector3& axis) const; // the shorter way, 0..180

    // The rotation whose z axis points forward and whose y axis is as close to `up` as possible. If `forward` is zero,
    // the identity.
    static Quaternion LookRotation(const Vector3& forward, const Vector3& up = Vector3::Up);
    static Quaternion FromTo(const Vector3& from, const Vector3& to); // the shortest rotation between two directions
    // The axes must have length 1 and be perpendicular to each other.
    static Quaternion FromAxes(const Vector3& right, const Vector3& up, const Vector3& forward);

    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion normalized() const;
    void Normalize() { *this = normalized(); }

    static constexpr float Dot(const Quaternion& a, const Quaternion& b) {
        return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    }
    static float Angle(const Quaternion& a, const Quaternion& b); // 0..180

    // Interpolate the shorter way; t is clamped to 0..1. Lerp is faster, Slerp turns at an even speed.
    static Quaternion Lerp(const Quaternion& from, const Quaternion& to, float t);
    static Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t);
    static Quaternion RotateTowards(const Quaternion& current, const Quaternion& target, float degrees);

    // a * b applies b first.
    friend constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b) {
        return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
    }
    friend constexpr Vector3 operator*(const Quaternion& rotation, const Vector3& vector) {
        const Vector3 axis{rotation.x, rotation.y, rotation.z};
        const Vector3 across = 2 * Vector3::Cross(axis, vector);
        return vector + rotation.w * across + Vector3::Cross(axis, across);
    }
    // Equal up to rounding. The negated quaternion is the same rotation, but counts as different.
    friend constexpr bool operator==(const Quaternion& a, const Quaternion& b) { return Dot(a, b) > 0.999999f; }
};

inline constexpr Quaternion Quaternion::Identity{0, 0, 0, 1};

} // namespace Engine
