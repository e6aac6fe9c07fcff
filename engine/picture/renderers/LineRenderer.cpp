/*
 * Changes single points of a line and measures its world box, which needs at least two points.
 */
#include "engine/picture/renderers/LineRenderer.h"

#include "engine/objects/Object.h"

namespace Engine {

void LineRenderer::setPoint(size_t index, const Vector3& point) {
    if (index >= points_.size()) throw IndexError("a line of " + std::to_string(points_.size()) + " points");
    points_[index] = point;
}

std::optional<Box> LineRenderer::bounds() const {
    if (points_.size() < 2) return std::nullopt;
    Box box(points_.front(), Vector3::Zero);
    for (const Vector3& point : points_) box.Encapsulate(point);
    if (!inWorld) box = box.Transformed(place().toWorld());
    // Added after the transform, so the box takes the widths in world units, whatever the object's
    // scale.
    box.extents += Vector3::One * (std::max(startWidth, endWidth) * 0.5f);
    return box;
}

} // namespace Engine
