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

Box BoxCollider::bounds() const {
    const Matrix4& matrix = place().toWorld();
    Vector3 size;
    for (int axis = 0; axis < 3; ++axis) {
        for (int side = 0; side < 3; ++side) size[axis] += std::abs(matrix(axis, side) * size_[side]);
    }
    return {matrix.TransformPoint(center_), size};
}

std::shared_ptr<btCollisionShape> BoxCollider::MakeShape(const Vector3& scale) const {
    return Shapes::Box(Vector3::Scale(size_, scale));
}

} // namespace Engine
