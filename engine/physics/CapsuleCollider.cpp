/*
 * Turns a capsule's own measures and its place's scale into world bounds and a Bullet shape. Both
 * go through Measure, and each setter ends in Reshape.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/physics/Shapes.h"

namespace Engine {

void CapsuleCollider::setCenter(const Vector3& center) {
    center_ = center;
    Reshape();
}

void CapsuleCollider::setRadius(float radius) {
    radius_ = radius;
    Reshape();
}

void CapsuleCollider::setHeight(float height) {
    height_ = height;
    Reshape();
}

void CapsuleCollider::setAxis(int axis) {
    if (axis < 0 || axis > 2) throw OutOfRange("a capsule lies along axis 0, 1 or 2, not " + std::to_string(axis));
    axis_ = axis;
    Reshape();
}

// The ends must stay round, so the larger scale across the axis counts. Radius 0.5 and height 2
// along y with scale (1, 3, 2) give radius 1 and half length 3 - 1 = 2. If the ends leave no room
// between them, a ball remains.
CapsuleCollider::Measures CapsuleCollider::Measure(const Vector3& scale) const {
    const float thickness = Math::Max(std::abs(scale[(axis_ + 1) % 3]), std::abs(scale[(axis_ + 2) % 3]));
    const float radius = radius_ * thickness;
    return {radius, Math::Max(height_ * std::abs(scale[axis_]) / 2 - radius, 0)};
}

Box CapsuleCollider::bounds() const {
    const Measures measures = Measure(place().scale());
    Vector3 end;
    end[axis_] = measures.halfLength;
    end = place().rotation() * end;
    // The other end is the mirror image, so absolute values cover both.
    const Vector3 extents = Vector3{std::abs(end.x), std::abs(end.y), std::abs(end.z)} + Vector3::One * measures.radius;
    return {place().PointToWorld(center_), extents * 2};
}

std::shared_ptr<btCollisionShape> CapsuleCollider::MakeShape(const Vector3& scale, bool /*wrapped*/) const {
    const Measures measures = Measure(scale);
    return Shapes::Capsule(measures.radius, measures.halfLength, axis_);
}

} // namespace Engine
