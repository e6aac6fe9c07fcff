// A collider in the shape of a ball. If its object is scaled unevenly, the largest scale counts.
#pragma once

#include "engine/physics/Collider.h"

namespace Engine {

class SphereCollider : public Collider {
public:
    const Vector3& center() const { return center_; }
    float radius() const { return radius_; }
    void setCenter(const Vector3& center);
    void setRadius(float radius);

    Box bounds() const override;

private:
    Vector3 shapeCenter() const override { return center_; }
    std::shared_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool wrapped) const override;

    Vector3 center_;
    float radius_ = 0.5f;
};

} // namespace Engine
