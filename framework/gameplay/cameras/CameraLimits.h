// Applies all limits on a camera's object.
#pragma once

#include <optional>
#include <vector>

#include "framework/gameplay/cameras/CameraLimit.h"

namespace Olvex::Framework {

// A member of each camera class. The limits are applied in the order of their components, but not before the camera has
// had a first position.
class CameraLimits {
public:
    std::optional<Engine::Vector3> previousPosition;

    void Collect(const Engine::Object& camera);
    Engine::Vector3 Apply(Engine::Vector3 position) const;

private:
    std::vector<Engine::Ref<CameraLimit>> limits_;
};

} // namespace Olvex::Framework
