// All limits of one camera.
#pragma once

#include <optional>
#include <vector>

#include "framework/gameplay/cameras/CameraLimit.h"

namespace Olvex::Framework {

// A small value held by the camera. The limits act in the order of their components, and only once the camera has been
// somewhere.
class CameraLimits {
public:
    std::optional<Engine::Vector3> previousPosition;

    void Collect(const Engine::Object& camera);
    Engine::Vector3 Apply(Engine::Vector3 position) const;

private:
    std::vector<Engine::Ref<CameraLimit>> limits_;
};

} // namespace Olvex::Framework
