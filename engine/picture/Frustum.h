// The space that a camera sees.
#pragma once

#include "engine/math/Box.h"
#include "engine/math/Matrix4.h"

namespace Engine {

class Frustum {
public:
    // Of a matrix that takes what is seen into -1..1 on each axis.
    explicit Frustum(const Matrix4& toView);

    // Whether any of the box may be seen. Some boxes that pass the corners closely count too.
    bool Touches(const Box& box) const {
        for (const Side& side : sides_) {
            const float reach =
                std::abs(side.x) * box.extents.x + std::abs(side.y) * box.extents.y + std::abs(side.z) * box.extents.z;
            if (side.x * box.center.x + side.y * box.center.y + side.z * box.center.z + side.w < -reach) return false;
        }
        return true;
    }

private:
    using Side = Vector4; // a plane: inside where its product with (x, y, z, 1) is not below 0
    Side sides_[6];
};

} // namespace Engine
