// The space that a camera sees, bounded by six planes.
#pragma once

#include "engine/math/Box.h"
#include "engine/math/Matrix4.h"

namespace Engine {

class Frustum {
public:
    // `toView` maps the visible space to -1..1 on each axis: the projection matrix times the view matrix.
    explicit Frustum(const Matrix4& toView);

    // Whether any part of the box may be visible. Some boxes just outside a corner of the frustum count too.
    bool Touches(const Box& box) const {
        for (const Side& side : sides_) {
            const float reach =
                std::abs(side.x) * box.extents.x + std::abs(side.y) * box.extents.y + std::abs(side.z) * box.extents.z;
            if (side.x * box.center.x + side.y * box.center.y + side.z * box.center.z + side.w < -reach) return false;
        }
        return true;
    }

private:
    using Side = Vector4; // a plane: for points inside its dot product with (x, y, z, 1) isn't negative
    Side sides_[6];
};

} // namespace Engine
