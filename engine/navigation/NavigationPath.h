// A path over the navigation mesh.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Vector3.h"

namespace Engine {

enum class PathStatus : uint8_t { Complete, Partial, None }; // Partial: it ends as near to the target as one can get

struct NavigationPath {
    PathStatus status = PathStatus::None;
    std::vector<Vector3> corners; // from the beginning to the end, both included
};

} // namespace Engine
