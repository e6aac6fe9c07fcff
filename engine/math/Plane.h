// A plane: all points p with dot(normal, p) + distance = 0. The normal points to its front.
#pragma once

#include <optional>

#include "engine/math/Vector3.h"

namespace Engine {

struct Ray;

struct Plane {
    Vector3 normal; // of length 1
    float distance = 0;

    Plane() = default;
    Plane(const Vector3& normal, float distance) : normal(normal.normalized()), distance(distance) {}
    Plane(const Vector3& normal, const Vector3& point) : normal(normal.normalized()) {
        distance = -Vector3::Dot(this->normal, point);
    }

    constexpr float signedDistance(const Vector3& point) const { return Vector3::Dot(normal, point) + distance; }
    constexpr bool isInFront(const Vector3& point) const { return signedDistance(point) > 0; }
    constexpr Vector3 nearest(const Vector3& point) const { return point - normal * signedDistance(point); }

    // The distance along the ray where it meets the plane; none if that isn't ahead of the ray's origin.
    std::optional<float> Hit(const Ray& ray) const;
};

} // namespace Engine
