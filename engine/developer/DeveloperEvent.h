// The event for which the components of the developer screen are called.
#pragma once

#include <cstdint>

#include "engine/input/KeyCode.h"
#include "engine/math/Vector2.h"

namespace Engine {

struct DeveloperEvent {
    enum class Kind : uint8_t {
        Paint, // to draw; comes after the frame's input events
        MouseDown,
        MouseUp,
        MouseMove,
        MouseDrag, // with a button held
        Wheel,
        ContextClick, // after MouseDown of the right button
        KeyDown,      // also for the repeats of a held key, and once for each typed character
        KeyUp
    };

    Kind kind = Kind::Paint;
    bool used = false; // somebody has reacted to it, so nobody else should

    Vector2 position = {}; // of the mouse or the first finger, in pixels from the top left of the current group
    Vector2 delta = {};    // a movement in the same units, or turns of the wheel
    int button = 0;        // left, right, middle
    int clicks = 1;        // in quick succession at one spot
    KeyCode key = KeyCode::None;
    char32_t character = 0; // if a text was typed; then `key` is None
    bool shift = false;
    bool control = false;
    bool alt = false;

    bool isKey() const { return kind >= Kind::KeyDown; }
};

} // namespace Engine
