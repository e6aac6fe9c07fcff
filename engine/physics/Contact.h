// Two colliders that have begun to touch, seen from one of them.
#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vector3.h"

namespace Engine {

class Collider;

struct Contact {
    Ref<Collider> own;
    Ref<Collider> other;
    Vector3 point;  // on the other's surface
    Vector3 normal; // points out of that surface
};

} // namespace Engine
