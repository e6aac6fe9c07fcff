/*
 * Compares poses within a small tolerance and finds out once per collider whether it is a walker.
 */
#include "engine/physics/Parts.h"

#include "engine/objects/Place.h"
#include "engine/physics/CharacterBody.h"

namespace Engine {

Pose::Pose(const Place& place) : Pose(place.position(), place.rotation()) {}

bool Pose::IsNear(const Pose& other) const {
    if ((position - other.position).squaredLength() > 1e-8f) return false;
    const Quaternion between = rotation.Inverse() * other.rotation;
    // This part's length is the sine of half the angle, so about 0.0002 radians pass.
    return Vector3{between.x, between.y, between.z}.squaredLength() < 1e-8f;
}

ColliderPart::ColliderPart(Collider& collider)
    : collider(collider), walker(dynamic_cast<const CharacterBody*>(&collider)) {}

} // namespace Engine
