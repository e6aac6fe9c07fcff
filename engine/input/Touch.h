// A finger on the screen.
#pragma once

#include <cstdint>

#include "engine/math/Vector2.h"

namespace Engine {

enum class TouchPhase : int32_t { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int finger = 0; // lowest free number when the finger touched the screen
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;
    Vector2 delta;       // since the last frame
    float deltaTime = 0; // seconds of real time since its last change
    int tapCount = 1;    // number of touches of this spot in quick succession, with this one
    double changed = 0;  // real time of its last change
};

} // namespace Engine
