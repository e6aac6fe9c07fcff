// Simulates a finger on canvases, frame by frame.
#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"

namespace Engine::Finger {

inline void RunFrame() { World::Current().RunFrame(0.02); }

inline Vector2 MiddleOf(const CanvasComponent& element) {
    const auto corners = element.rect().worldCorners();
    return Canvas::Of(element)->ToScreen((corners[0] + corners[2]) / 2);
}

inline void Tap(const Vector2& position, int finger = 0) {
    Input::PutFinger(finger, position);
    Input::LiftFinger(finger);
    RunFrame();
    RunFrame();
}
inline void Tap(const CanvasComponent& element) { Tap(MiddleOf(element)); }

// Moves evenly, without a pause at the end.
inline void Drag(const Vector2& from, const Vector2& to, int frames = 5, int finger = 0) {
    Input::PutFinger(finger, from);
    RunFrame();
    for (int i = 1; i <= frames; ++i) {
        Input::MoveFinger(finger, from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
        if (i == frames) Input::LiftFinger(finger);
        RunFrame();
    }
    RunFrame(); // the finger is lifted one frame after its last movement
}

} // namespace Engine::Finger
