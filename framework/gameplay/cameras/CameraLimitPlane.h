// Keeps a camera in front of some planes.
#pragma once

#include <vector>

#include "framework/gameplay/cameras/CameraLimit.h"

namespace Olvex::Framework {

class LimitPlane;

// A scene has one, whose planes change as the player goes on.
class CameraLimitPlane : public CameraLimit {
public:
    static CameraLimitPlane* instance(); // or none

    std::vector<Engine::Ref<LimitPlane>> limits; // in order: in a sharp corner the last one has its way

    void ApplyLimit(Engine::Vector3& cameraPosition, const Engine::Vector3& preCameraPosition) override;

    void Created() override;
};

} // namespace Olvex::Framework
