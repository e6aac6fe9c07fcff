// A ray: a point and a direction.
#pragma once

#include "engine/math/Vector3.h"

namespace Engine {

struct Ray {
    Vector3 origin;
    Vector3 direction; // of length 1

    Ray() = default;
    Ray(const Vector3& origin, const Vector3& direction) : origin(origin), direction(direction.normalized()) {}

    constexpr Vector3 at(float distance) const { return origin + direction * distance; }
};

} // namespace Engine
