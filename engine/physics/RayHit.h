// Where a ray meets a collider.
#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vector3.h"

namespace Engine {

class Collider;

struct RayHit {
    Ref<Collider> collider;
    float distance = 0; // from the beginning of the ray
    Vector3 point;
    Vector3 normal; // out of the surface
};

} // namespace Engine
