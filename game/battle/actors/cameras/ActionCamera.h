// Rocks the battle's camera while the player's commander runs.
#pragma once

#include "engine/math/Curve.h"
#include "engine/objects/Component.h"
#include "framework/core/values/Lerp.h"

namespace Olvex::Game {

class ActionCamera : public Engine::Component {
public:
    // Both curves go to and fro over time.
    struct CameraAdditive {
        Engine::Curve roll; // degrees
        Engine::Curve y;    // metres
        float speed = 1;
    };

    CameraAdditive inRun;
    float smoothing = 0.5f; // seconds in which it comes and goes

    void Apply(); // by the camera, once that has its place

    void Created() override;
    void FrameStep() override;

private:
    bool isRunning_ = false;
    float timer_ = 0;
    Framework::Lerp weight_;
};

} // namespace Olvex::Game
