/*
 * The vector functions that need a square root or clamping. Very short vectors get a fixed answer,
 * since dividing by their length would be meaningless.
 */
#include "engine/math/Vector2.h"

namespace Engine {

Vector2 Vector2::normalized() const {
    const float length = this->length();
    return length > Math::ShortestLength ? *this / length : Zero;
}

float Vector2::Distance(const Vector2& a, const Vector2& b) { return (a - b).length(); }

float Vector2::Angle(const Vector2& a, const Vector2& b) {
    const float lengths = std::sqrt(a.squaredLength() * b.squaredLength());
    if (lengths < 1e-15f) return 0;
    // Rounding can push the quotient slightly past 1, where acos would return NaN.
    return std::acos(Math::Clamp(Dot(a, b) / lengths, -1.0f, 1.0f)) * Math::DegreesPerRadian;
}

Vector2 Vector2::Lerp(const Vector2& from, const Vector2& to, float t) { return from + (to - from) * Math::Clamp01(t); }

Vector2 Vector2::MoveTowards(const Vector2& current, const Vector2& target, float step) {
    const Vector2 way = target - current;
    const float squared = way.squaredLength();
    // Comparing squares saves a root. A negative step moves away from the target, unless the two
    // points coincide.
    if (squared == 0 || (step >= 0 && squared <= step * step)) return target;
    return current + way / std::sqrt(squared) * step;
}

} // namespace Engine
