// Questions about the ground that agents walk on.
#pragma once

#include <optional>

#include "engine/math/Vector3.h"

namespace Engine {

struct NavigationPath;

// All operations are static. Surfaces, links and obstacles that were switched a moment ago are taken as they are now.
class Navigation {
public:
    // On foot alone, without jump links. True when it leads all the way. Points may lie a little off the ground.
    static bool FindPath(const Vector3& from, const Vector3& to, NavigationPath& path);

    // Where one can stand, no further away than this.
    static std::optional<Vector3> NearestPoint(const Vector3& point, float distance);
};

} // namespace Engine
