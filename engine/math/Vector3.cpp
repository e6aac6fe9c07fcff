/*
 * Computes angles, projections, interpolation and limited movement of vectors. Results come back
 * as new values; only SmoothDamp also writes to an argument, the velocity that its caller keeps
 * between calls. Slerp and RotateTowards treat direction and length separately, turning with a
 * quaternion and then scaling. When either vector is too short to have a direction, they fall back
 * on Lerp and MoveTowards.
 */
#include "engine/math/Vector3.h"

#include "engine/math/Quaternion.h"

namespace Engine {

Vector3 Vector3::normalized() const {
    const float length = this->length();
    return length > Math::ShortestLength ? *this / length : Zero;
}

float Vector3::Distance(const Vector3& a, const Vector3& b) { return (a - b).length(); }

float Vector3::Angle(const Vector3& a, const Vector3& b) {
    const float lengths = std::sqrt(a.squaredLength() * b.squaredLength());
    if (lengths < 1e-15f) return 0;
    // Rounding can push the quotient just outside -1..1, where acos gives NaN.
    return std::acos(Math::Clamp(Dot(a, b) / lengths, -1.0f, 1.0f)) * Math::DegreesPerRadian;
}

Vector3 Vector3::Project(const Vector3& vector, const Vector3& onto) {
    const float squared = onto.squaredLength();
    // Dividing by the squared length means `onto` needn't be a unit vector: (3, 4, 0) onto (2, 0,
    // 0) gives (2, 0, 0) * 6 / 4 = (3, 0, 0).
    return squared < Math::Epsilon ? Zero : onto * Dot(vector, onto) / squared;
}

Vector3 Vector3::ProjectOnPlane(const Vector3& vector, const Vector3& normal) {
    return vector - Project(vector, normal);
}

Vector3 Vector3::ClampLength(const Vector3& vector, float max) {
    const float squared = vector.squaredLength();
    return squared > max * max ? vector / std::sqrt(squared) * max : vector;
}

Vector3 Vector3::Lerp(const Vector3& from, const Vector3& to, float t) { return from + (to - from) * Math::Clamp01(t); }

Vector3 Vector3::Slerp(const Vector3& from, const Vector3& to, float t) {
    const float fromLength = from.length();
    const float toLength = to.length();
    if (fromLength <= Math::ShortestLength || toLength <= Math::ShortestLength) return Lerp(from, to, t);
    const Quaternion turn = Quaternion::Slerp(Quaternion::Identity, Quaternion::FromTo(from, to), t);
    // The turn keeps the length of `from`, so the ratio brings it to the interpolated one.
    return turn * from * (Math::Lerp(fromLength, toLength, t) / fromLength);
}

Vector3 Vector3::MoveTowards(const Vector3& current, const Vector3& target, float step) {
    const Vector3 way = target - current;
    const float squared = way.squaredLength();
    // Zero distance must return before the division below. A negative step moves away from the
    // target, so its sign is checked before it is squared.
    if (squared == 0 || (step >= 0 && squared <= step * step)) return target;
    return current + way / std::sqrt(squared) * step;
}

Vector3 Vector3::RotateTowards(const Vector3& current, const Vector3& target, float degrees, float lengthStep) {
    const float currentLength = current.length();
    const float targetLength = target.length();
    if (currentLength <= Math::ShortestLength || targetLength <= Math::ShortestLength) {
        return MoveTowards(current, target, lengthStep);
    }
    const float length = Math::MoveTowards(currentLength, targetLength, lengthStep);
    const Quaternion turn = Quaternion::FromTo(current, target);
    if (Quaternion::Angle(Quaternion::Identity, turn) <= degrees) {
        return length == targetLength ? target : target * (length / targetLength);
    }
    return Quaternion::RotateTowards(Quaternion::Identity, turn, degrees) * current * (length / currentLength);
}

Vector3 Vector3::SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity, float smoothTime,
                            float maxSpeed, float frameTime) {
    smoothTime = Math::Max(0.0001f, smoothTime);
    const float omega = 2 / smoothTime;
    const float x = omega * frameTime;
    // Approximates e^-x without calling exp: x = 1 gives 1 / 2.715, about 0.368.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const Vector3 change = ClampLength(current - target, maxSpeed * smoothTime);
    const Vector3 moved = (velocity + change * omega) * frameTime;
    const Vector3 result = current - change + (change + moved) * decay;
    // Measured from the real target, because `change` may have been shortened to limit the speed.
    if (Dot(target - current, result - target) > 0) { // past the target
        velocity = Zero;
        return target;
    }
    velocity = (velocity - moved * omega) * decay;
    return result;
}

} // namespace Engine
