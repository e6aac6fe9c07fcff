/*
 * Answers containment, distance and ray questions about a box and grows or transforms it. The
 * tests work axis by axis on the centre and half sizes, or on the corners derived from them.
 * Intersects and SquaredDistance reduce their question to Contains and Nearest.
 */
#include "engine/math/Box.h"

#include <utility>

#include "engine/math/Matrix4.h"
#include "engine/math/Ray.h"

namespace Engine {

bool Box::Contains(const Vector3& point) const {
    const Vector3 away = point - center;
    return std::abs(away.x) <= extents.x && std::abs(away.y) <= extents.y && std::abs(away.z) <= extents.z;
}

bool Box::Intersects(const Box& other) const {
    // Two boxes meet if one's centre lies in the other grown by its half sizes. The constructor
    // halves the size it gets, hence the doubling.
    return Box{center, (extents + other.extents) * 2}.Contains(other.center);
}

Vector3 Box::Nearest(const Vector3& point) const { return Vector3::Max(min(), Vector3::Min(max(), point)); }

float Box::SquaredDistance(const Vector3& point) const { return (point - Nearest(point)).squaredLength(); }

std::optional<float> Box::Hit(const Ray& ray) const {
    const Vector3 low = min();
    const Vector3 high = max();
    float enter = 0;
    float leave = Math::Infinity;
    for (int axis = 0; axis < 3; ++axis) {
        const float origin = ray.origin[axis];
        const float direction = ray.direction[axis];
        // A ray parallel to these faces never crosses them, and dividing could give 0 / 0 for an
        // origin on a face.
        if (direction == 0) {
            if (origin < low[axis] || origin > high[axis]) return std::nullopt;
            continue;
        }
        float in = (low[axis] - origin) / direction;
        float out = (high[axis] - origin) / direction;
        if (in > out) std::swap(in, out);
        // The ray is inside while it is between the faces of all axes. Spans of 2..4 and 5..6 give
        // enter 5 and leave 4: a miss. As enter starts at 0, a box behind the ray misses too.
        enter = Math::Max(enter, in);
        leave = Math::Min(leave, out);
    }
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

Box Box::Transformed(const Matrix4& matrix) const {
    // Absolute values pick the farthest corner for each axis. Half sizes of 1 and 1, turned by 45
    // degrees in their plane, reach about 1.41.
    const auto reach = [&](int row) {
        return std::abs(matrix(row, 0)) * extents.x + std::abs(matrix(row, 1)) * extents.y +
               std::abs(matrix(row, 2)) * extents.z;
    };
    Box box;
    box.center = matrix.TransformPoint(center);
    box.extents = {reach(0), reach(1), reach(2)};
    return box;
}

void Box::Encapsulate(const Vector3& point) {
    *this = FromCorners(Vector3::Min(min(), point), Vector3::Max(max(), point));
}

void Box::Encapsulate(const Box& other) {
    *this = FromCorners(Vector3::Min(min(), other.min()), Vector3::Max(max(), other.max()));
}

} // namespace Engine
