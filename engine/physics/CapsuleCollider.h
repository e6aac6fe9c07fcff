// A collider in the shape of a cylinder with round ends, along an axis of its object.
#pragma once

#include "engine/physics/Collider.h"

namespace Engine {

class CapsuleCollider : public Collider {
public:
    const Vector3& center() const { return center_; }
    float radius() const { return radius_; }
    float height() const { return height_; } // including both ends; at least twice the radius
    int axis() const { return axis_; }       // 0: x, 1: y, 2: z
    void setCenter(const Vector3& center);
    void setRadius(float radius);
    void setHeight(float height);
    void setAxis(int axis);

    Box bounds() const override;

private:
    struct Measures {
        float radius;
        float halfLength; // from the centre to the beginning of an end
    };
    Measures Measure(const Vector3& scale) const;
    Vector3 shapeCenter() const override { return center_; }
    std::shared_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool wrapped) const override;

    Vector3 center_;
    float radius_ = 0.5f;
    float height_ = 2;
    int axis_ = 1;
};

} // namespace Engine
