// The camera that shows a model in the menus.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/core/values/Smoothing.h"
#include "framework/gameplay/cameras/OrbitCamera.h"
#include "framework/gameplay/input/gestures/DragGestureDetector.h"

namespace Olvex::Game {

// A drag turns the camera round the model. Without one it circles by itself, and sinks to its lowest pitch.
class MenuCamera : public Framework::OrbitCamera {
public:
    float autoRotateDelay = 3; // seconds after a drag
    float resetDuration = 10;  // seconds by which `laggingAngle_` lags; a longer lag makes the camera sink faster
    float autoSpeed = 0.1f;    // degrees a second
    Engine::Rect rect;         // where drags are accepted, in shares of the screen

    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    void OnDrag(Framework::IO::GestureDetector&, const Framework::IO::DragGestureEventArgs& drag);
    void Circle();

    Engine::Transient<std::shared_ptr<Framework::IO::DragGestureDetector>> drag_;
    Framework::ScreenSizeChange screenSizeChange_;
    Framework::TimeWatch autoRotateWatch_;
    Framework::Smoothing autoRotateSpeed_;
    Framework::Smoothing laggingAngle_; // follows the angle round the model with a delay
};

} // namespace Olvex::Game
