// A rotation. Positive angles turn z towards x about the y axis: a heading is atan2(x, z) of a direction.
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

    // Turns first about z (roll), then about x (pitch, positive looks down), then about y (yaw).
    static Quaternion Euler(float x, float y, float z);
    static Quaternion Euler(const Vector3& angles) { return Euler(angles.x, angles.y, angles.z); }
    Vector3 eulerAngles() const; // each in [0, 360); looking straight up or down it has no roll

    static Quaternion AngleAxis(float degrees, const Vector3& axis);
    void ToAngleAxis(float& degrees, Vector3& axis) const; // the short way, 0..180

    // The rotation whose z axis points forward and whose y axis is as near to `up` as can be. A forward of zero gives
    // the identity.
    static Quaternion LookRotation(const Vector3& forward, const Vector3& up = Vector3::Up);
    static Quaternion FromTo(const Vector3& from, const Vector3& to); // the shortest turn between two directions
    // The axes have length 1 and stand at right angles.
    static Quaternion FromAxes(const Vector3& right, const Vector3& up, const Vector3& forward);

    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion normalized() const;
    void Normalize() { *this = normalized(); }

    static constexpr float Dot(const Quaternion& a, const Quaternion& b) {
        return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    }
    static float Angle(const Quaternion& a, const Quaternion& b); // 0..180

    // Blends the short way, held to 0..1: by components and normalised, or with an even turning speed.
    static Quaternion Lerp(const Quaternion& from, const Quaternion& to, float t);
    static Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t);
    static Quaternion RotateTowards(const Quaternion& current, const Quaternion& target, float degrees);

    // a * b turns by b first.
    friend constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b) {
        return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
    }
    friend constexpr Vector3 operator*(const Quaternion& rotation, const Vector3& vector) {
        const Vector3 axis{rotation.x, rotation.y, rotation.z};
        const Vector3 across = 2 * Vector3::Cross(axis, vector);
        return vector + rotation.w * across + Vector3::Cross(axis, across);
    }
    // As good as the same four numbers; their negation is the same turn, yet not equal.
    friend constexpr bool operator==(const Quaternion& a, const Quaternion& b) { return Dot(a, b) > 0.999999f; }
};

inline constexpr Quaternion Quaternion::Identity{0, 0, 0, 1};

} // namespace Engine
