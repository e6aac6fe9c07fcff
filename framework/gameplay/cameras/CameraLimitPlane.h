// Keeps a camera on the front side of some planes.
#pragma once

#include <vector>

#include "framework/gameplay/cameras/CameraLimit.h"

namespace Olvex::Framework {

class LimitPlane;

// There is one in a scene. Its planes change with the player's progress.
class CameraLimitPlane : public CameraLimit {
public:
    static CameraLimitPlane* instance(); // or none

    std::vector<Engine::Ref<LimitPlane>> limits; // applied in this order; where they conflict, the last one wins

    void ApplyLimit(Engine::Vector3& cameraPosition, const Engine::Vector3& preCameraPosition) override;

    void Created() override;
};

} // namespace Olvex::Framework
