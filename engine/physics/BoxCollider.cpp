/*
 * Keeps a box's centre and size, calls Reshape() when either is set, and builds the Bullet shape
 * from the size times the scale, without the centre.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/physics/Shapes.h"

namespace Engine {

void BoxCollider::setCenter(const Vector3& center) {
    center_ = center;
    Reshape();
}

void BoxCollider::setSize(const Vector3& size) {
    size_ = size;
    Reshape();
}

Box BoxCollider::bounds() const { return Box(center_, size_).Transformed(place().toWorld()); }

std::shared_ptr<btCollisionShape> BoxCollider::MakeShape(const Vector3& scale, bool /*wrapped*/) const {
    return Shapes::Box(Vector3::Scale(size_, scale));
}

} // namespace Engine
