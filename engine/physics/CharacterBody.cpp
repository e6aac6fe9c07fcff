/*
 * Walks a capsule by sweeping it, first sideways and then down. Both ways go through Advance,
 * which stops short of an obstacle and leaves the rest of the way to the caller. The fall speed is
 * carried from frame to frame until something stops the fall.
 */
#include "engine/physics/CharacterBody.h"

#include "engine/physics/Physics.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {
constexpr float Gap = 0.01f;          // kept to all obstacles, so as not to get caught
constexpr float SteepestSlope = 0.7f; // the y of its normal
} // namespace

void CharacterBody::setDetectsCollisions(bool on) {
    if (detectsCollisions_ == on) return;
    detectsCollisions_ = on;
    Reshape();
}

void CharacterBody::Enabled() {
    CapsuleCollider::Enabled();
    grounded_ = false;
    fallSpeed_ = 0;
}

bool CharacterBody::SimpleMove(const Vector3& velocity) {
    const float seconds = Time::frameTime();
    if (!running() || seconds <= 0) return grounded_;

    Vector3 normal;
    Vector3 way = Vector3{velocity.x, 0, velocity.z} * seconds;
    for (int bumps = 0; bumps < 3 && Advance(way, normal); ++bumps) {
        // Steep faces count as upright walls, so sliding along them adds no height.
        if (normal.y < SteepestSlope) normal = Vector3{normal.x, 0, normal.z}.normalized();
        way = Vector3::ProjectOnPlane(way, normal);
    }
    // Even on the ground gravity gives a small fall each frame; its sweep finds the ground again.
    fallSpeed_ += Physics::gravity().y * seconds;
    Vector3 fall{0, fallSpeed_ * seconds, 0};
    grounded_ = Advance(fall, normal);
    if (grounded_) fallSpeed_ = 0;
    return grounded_;
}

bool CharacterBody::Advance(Vector3& way, Vector3& normal) {
    const float length = way.length();
    if (length == 0) return false;
    const Vector3 direction = way / length;
    // A way of 0.1 with an obstacle at 0.05 gives a step of 0.04 and a rest of 0.06.
    float free = length + Gap;
    const bool blocked = Sweep(direction, free, normal);
    const float step = Math::Clamp(free - Gap, 0.0f, length);
    place().Move(direction * step);
    way = direction * (length - step);
    return blocked;
}

} // namespace Engine
