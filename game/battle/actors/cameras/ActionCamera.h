// Rocks the battle's camera while the player's commander runs.
#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Game {

class ActionCamera : public Engine::Component {
public:
    // How far the camera rocks, as curves over time.
    struct CameraAdditive {
        Engine::Curve roll; // degrees
        Engine::Curve y;    // metres
        float speed = 1;
    };

    CameraAdditive inRun;
    float smoothing = 0.5f; // seconds in which the rocking fades in and out

    void Apply(); // called by the camera once its transform is set

    void Created() override;
    void FrameStep() override;

private:
    bool isRunning_ = false;
    float timer_ = 0;
    Framework::Lerp weight_;
};

} // namespace Olvex::Game
