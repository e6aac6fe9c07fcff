// Keeps the battle's camera out of walls.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/cameras/CameraLimit.h"

namespace Olvex::Game {

// Belongs beside a TPSCamera. Moves the camera in front of whatever hides its target, and slowly back again.
class TPSCameraLimiter : public Framework::CameraLimit {
public:
    float smoothing = 3;
    float targetOffset = 0.1f; // metres from the target at which the search for walls begins
    float factor = 0.6f;       // share of the way to the wall at which the camera stops
    float minDistance = 0.4f;  // from the target

    void ApplyLimit(Engine::Vector3& cameraPosition, const Engine::Vector3& preCameraPosition) override;

private:
    Framework::TimeWatch smoothWatch_; // since the last wall
};

} // namespace Olvex::Game
