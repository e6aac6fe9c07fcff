/*
 * Gives the physics a ball sized by the largest absolute scale, and bounds to match. Both setters
 * call Reshape(), so that a new shape gets built.
 */
#include "engine/physics/SphereCollider.h"

#include "engine/physics/Shapes.h"

namespace Engine {

namespace {
float Largest(const Vector3& scale) {
    return Math::Max(std::abs(scale.x), Math::Max(std::abs(scale.y), std::abs(scale.z)));
}
} // namespace

void SphereCollider::setCenter(const Vector3& center) {
    center_ = center;
    Reshape();
}

void SphereCollider::setRadius(float radius) {
    radius_ = radius;
    Reshape();
}

Box SphereCollider::bounds() const {
    // Radius 0.5 at scale (1, -3, 2) gives 2 * 0.5 * 3 = 3 for each side.
    return {place().PointToWorld(center_), Vector3::One * (2 * radius_ * Largest(place().scale()))};
}

std::shared_ptr<btCollisionShape> SphereCollider::MakeShape(const Vector3& scale, bool /*wrapped*/) const {
    return Shapes::Sphere(radius_ * Largest(scale));
}

} // namespace Engine
