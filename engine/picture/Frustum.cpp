/*
 * Gets the six planes from the matrix rows: -w <= x <= w holds where w + x and w - x aren't
 * negative.
 */
#include "engine/picture/Frustum.h"

namespace Engine {

Frustum::Frustum(const Matrix4& toView) {
    const Matrix4 rows = toView.Transposed();
    const Vector4 depth = rows.column(3);
    for (int axis = 0; axis < 3; ++axis) {
        const Vector4 along = rows.column(axis);
        sides_[axis * 2] = depth + along;
        sides_[axis * 2 + 1] = depth - along;
    }
}

} // namespace Engine
