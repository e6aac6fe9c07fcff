/*
 * Creates, converts and blends rotations stored as quaternions, whose parts are the sine and
 * cosine of half the angle. A quaternion and its negation are the same rotation, so the blending
 * and angle functions flip a sign or take an absolute value of w or the dot product to get the
 * shorter way. Slerp and RotateTowards share BlendTurn and differ in how they choose t. Inputs are
 * expected to have length 1 unless a method normalizes them itself.
 */
#include "engine/math/Quaternion.h"

namespace Engine {

namespace {

// Converts to degrees in [0, 360).
float Positive(float radians) {
    float degrees = radians * Math::DegreesPerRadian;
    // One correction is enough, since the angles passed in lie within a full turn either way.
    // Adding 360 to a tiny negative number can round to 360 itself, which the next line turns into
    // 0.
    if (degrees < 0) degrees += 360;
    return degrees >= 360 ? degrees - 360 : degrees;
}

// A plain weighted sum. Its length is generally not 1, so callers normalize it or choose weights
// that preserve the length.
Quaternion Blend(const Quaternion& a, float aWeight, const Quaternion& b, float bWeight) {
    return {a.x * aWeight + b.x * bWeight, a.y * aWeight + b.y * bWeight, a.z * aWeight + b.z * bWeight,
            a.w * aWeight + b.w * bWeight};
}

// t may lie outside 0..1.
Quaternion BlendTurn(const Quaternion& from, const Quaternion& to, float t) {
    const float dot = Quaternion::Dot(from, to);
    const float side = dot < 0 ? -1.0f : 1.0f;
    // The arc's sine is too close to 0 to divide by it.
    if (std::abs(dot) > 0.9995f) return Blend(from, 1 - t, to, side * t).normalized();
    // The arc is half the angle of the turn. For a turn of 90 degrees it is 45, and t = 0.5 gives
    // both sides the weight sin(22.5) / sin(45) = 0.54. Dots that rounding pushed above 1 have
    // already returned, so acos stays in its domain.
    const float arc = std::acos(std::abs(dot));
    const float scale = 1 / std::sin(arc);
    return Blend(from, std::sin((1 - t) * arc) * scale, to, side * std::sin(t * arc) * scale);
}

} // namespace

// The product of the turns about y, x and z, in that order, multiplied out.
Quaternion Quaternion::Euler(float x, float y, float z) {
    const float half = Math::RadiansPerDegree * 0.5f;
    const float sinX = std::sin(x * half), cosX = std::cos(x * half);
    const float sinY = std::sin(y * half), cosY = std::cos(y * half);
    const float sinZ = std::sin(z * half), cosZ = std::cos(z * half);
    return {cosY * sinX * cosZ + sinY * cosX * sinZ, sinY * cosX * cosZ - cosY * sinX * sinZ,
            cosY * cosX * sinZ - sinY * sinX * cosZ, cosY * cosX * cosZ + sinY * sinX * sinZ};
}

// The components pair up: (w + x, y - z) and (w - x, y + z) as vectors have the angles (yaw - roll) / 2 and (yaw +
// roll) / 2, and their lengths give the pitch. When looking straight up or down one of them is zero, so its angle is
// free and the roll is set to 0.
Vector3 Quaternion::eulerAngles() const {
    const float down = std::hypot(w + x, y - z);
    const float up = std::hypot(w - x, y + z);
    // For length 1 the arguments are twice the sine and twice the cosine of the pitch. Unlike
    // asin, atan2 stays accurate near 90 degrees and can't leave its domain.
    const float pitch = std::atan2((down - up) * (down + up), 2 * down * up);
    float difference = std::atan2(y - z, w + x);
    float sum = std::atan2(y + z, w - x);
    // With equal halves the roll cancels out and the yaw takes the whole turn: Euler(90, 40, 10)
    // comes back as (90, 30, 0).
    if (up < down * 1e-6f) sum = difference;
    if (down < up * 1e-6f) difference = sum;
    return {Positive(pitch), Positive(sum + difference), Positive(sum - difference)};
}

Quaternion Quaternion::AngleAxis(float degrees, const Vector3& axis) {
    const float length = axis.length();
    if (length <= Math::ShortestLength) return Identity;
    const float half = degrees * Math::RadiansPerDegree * 0.5f;
    const Vector3 part = axis * (std::sin(half) / length);
    return {part.x, part.y, part.z, std::cos(half)};
}

void Quaternion::ToAngleAxis(float& degrees, Vector3& axis) const {
    // Negating everything when w is negative keeps the angle within 180: 270 degrees about y
    // becomes 90 about -y.
    const Vector3 part = w < 0 ? Vector3{-x, -y, -z} : Vector3{x, y, z};
    const float length = part.length();
    degrees = 2 * std::atan2(length, std::abs(w)) * Math::DegreesPerRadian;
    axis = length > 0 ? part / length : Vector3::Right;
}

Quaternion Quaternion::LookRotation(const Vector3& forward, const Vector3& up) {
    const Vector3 z = forward.normalized();
    const Vector3 x = Vector3::Cross(up.normalized(), z).normalized();
    // No sideways axis exists if `up` is parallel to `forward`, so any roll will do. A zero
    // `forward` also ends here, and FromTo answers it with the identity.
    if (x == Vector3::Zero) return FromTo(Vector3::Forward, z);
    return FromAxes(x, Vector3::Cross(z, x), z);
}

Quaternion Quaternion::FromTo(const Vector3& from, const Vector3& to) {
    const Vector3 a = from.normalized();
    const Vector3 b = to.normalized();
    if (a == Vector3::Zero || b == Vector3::Zero) return Identity;
    // The cross and dot products with the halfway direction are the sine and cosine of half the
    // angle, just what a quaternion stores, so no trigonometry is needed.
    const Vector3 middle = (a + b).normalized();
    if (middle == Vector3::Zero) { // a half turn about any perpendicular axis
        // Crossing with an axis far from parallel to a keeps the result from vanishing. AngleAxis
        // corrects its length.
        return AngleAxis(180, Vector3::Cross(a, std::abs(a.y) < 0.9f ? Vector3::Up : Vector3::Right));
    }
    const Vector3 axis = Vector3::Cross(a, middle);
    return Quaternion{axis.x, axis.y, axis.z, Vector3::Dot(a, middle)}.normalized();
}

Quaternion Quaternion::FromAxes(const Vector3& right, const Vector3& up, const Vector3& forward) {
    // Computes the largest component first, since dividing by a small one would lose precision.
    const float trace = right.x + up.y + forward.z;
    // The trace is 4w² - 1, so w is above 0.5 here and root is 4w. In the other branches root is
    // four times x, y or z in the same way.
    if (trace > 0) {
        const float root = std::sqrt(1 + trace) * 2;
        return {(up.z - forward.y) / root, (forward.x - right.z) / root, (right.y - up.x) / root, root / 4};
    }
    if (right.x >= up.y && right.x >= forward.z) {
        const float root = std::sqrt(1 + right.x - up.y - forward.z) * 2;
        return {root / 4, (right.y + up.x) / root, (forward.x + right.z) / root, (up.z - forward.y) / root};
    }
    if (up.y >= forward.z) {
        const float root = std::sqrt(1 + up.y - right.x - forward.z) * 2;
        return {(right.y + up.x) / root, root / 4, (up.z + forward.y) / root, (forward.x - right.z) / root};
    }
    const float root = std::sqrt(1 + forward.z - right.x - up.y) * 2;
    return {(forward.x + right.z) / root, (up.z + forward.y) / root, root / 4, (right.y - up.x) / root};
}

Quaternion Quaternion::normalized() const {
    const float length = std::sqrt(Dot(*this, *this));
    if (length <= Math::ShortestLength) return Identity;
    return {x / length, y / length, z / length, w / length};
}

float Quaternion::Angle(const Quaternion& a, const Quaternion& b) {
    // The turn that leads from a to b.
    const Quaternion turn = a.Inverse() * b;
    const float part = Vector3{turn.x, turn.y, turn.z}.length();
    return 2 * std::atan2(part, std::abs(turn.w)) * Math::DegreesPerRadian;
}

Quaternion Quaternion::Lerp(const Quaternion& from, const Quaternion& to, float t) {
    t = Math::Clamp01(t);
    return Blend(from, 1 - t, to, Dot(from, to) < 0 ? -t : t).normalized();
}

Quaternion Quaternion::Slerp(const Quaternion& from, const Quaternion& to, float t) {
    return BlendTurn(from, to, Math::Clamp01(t));
}

Quaternion Quaternion::RotateTowards(const Quaternion& current, const Quaternion& target, float degrees) {
    const float angle = Angle(current, target);
    // The test for 0 matters when degrees is negative, which turns away from the target: without
    // it the division would be by 0.
    return angle == 0 || angle <= degrees ? target : BlendTurn(current, target, degrees / angle);
}

} // namespace Engine
