// Queries to the navigation mesh that agents walk on.
#pragma once

#include <optional>

#include "engine/math/Vector3.h"

namespace Engine {

struct NavigationPath;

// All operations are static. They also see surfaces, links and obstacles that changed in the same frame.
class Navigation {
public:
    // Without links. Returns whether the path leads all the way. The points may lie a little off the ground.
    static bool FindPath(const Vector3& from, const Vector3& to, NavigationPath& path);

    // The nearest point where an agent can stand, no further away than `distance`.
    static std::optional<Vector3> NearestPoint(const Vector3& point, float distance);
};

} // namespace Engine
