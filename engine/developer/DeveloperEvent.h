// Why the components of the developer screen are called.
#pragma once

#include <cstdint>

#include "engine/input/KeyCode.h"
#include "engine/math/Vector2.h"

namespace Engine {

struct DeveloperEvent {
    enum class Kind : uint8_t {
        Paint, // to draw, after the frame's events
        MouseDown,
        MouseUp,
        MouseMove,
        MouseDrag, // with a button held
        Wheel,
        ContextClick, // after MouseDown of the right button
        KeyDown,      // with the repeats of a held key, and for each typed character
        KeyUp
    };

    Kind kind = Kind::Paint;
    bool used = false; // somebody has dealt with it, and nobody else should

    Vector2 position = {}; // of the mouse or the first finger, in pixels from the top left of the group under way
    Vector2 delta = {};    // of a movement, in the same units, or turns of the wheel
    int button = 0;        // left, right, middle
    int clicks = 1;        // in quick succession at one spot
    KeyCode key = KeyCode::None;
    char32_t character = 0; // typed; without a key
    bool shift = false;
    bool control = false;
    bool alt = false;

    bool isKey() const { return kind >= Kind::KeyDown; }
};

} // namespace Engine
