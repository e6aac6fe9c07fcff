// Keeps the battle's camera out of walls.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/cameras/CameraLimit.h"

namespace Olvex::Game {

// Stands beside a TPSCamera. It draws the camera in before what is in the way, and eases it out again.
class TPSCameraLimiter : public Framework::CameraLimit {
public:
    float smoothing = 3;
    float targetOffset = 0.1f; // metres from the target at which it begins to look
    float factor = 0.6f;       // of the way to the wall
    float minDistance = 0.4f;  // from the target

    void ApplyLimit(Engine::Vector3& cameraPosition, const Engine::Vector3& preCameraPosition) override;

private:
    Framework::TimeWatch smoothWatch_; // since the last wall
};

} // namespace Olvex::Game
