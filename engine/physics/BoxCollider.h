// A collider in the shape of a box along the axes of its object.
#pragma once

#include "engine/physics/Collider.h"

namespace Engine {

class BoxCollider : public Collider {
public:
    const Vector3& center() const { return center_; }
    const Vector3& size() const { return size_; }
    void setCenter(const Vector3& center);
    void setSize(const Vector3& size);

    Box bounds() const override;

private:
    Vector3 shapeCenter() const override { return center_; }
    std::shared_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool wrapped) const override;

    Vector3 center_;
    Vector3 size_ = Vector3::One;
};

} // namespace Engine
