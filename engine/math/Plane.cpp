/*
 * Divides the origin's signed distance by how fast the ray reduces it, which works from either
 * side.
 */
#include "engine/math/Plane.h"

#include "engine/math/Ray.h"

namespace Engine {

std::optional<float> Plane::Hit(const Ray& ray) const {
    const float approach = -Vector3::Dot(ray.direction, normal);
    if (approach == 0) return std::nullopt;
    const float along = signedDistance(ray.origin) / approach;
    // An origin on the plane gives 0, so no hit.
    return along > 0 ? std::optional(along) : std::nullopt;
}

} // namespace Engine
