// What the events of controls tell their handlers, and commands by keys.
#pragma once

#include "engine/input/KeyCode.h"
#include "engine/math/Vector2.h"

namespace Olvex::Framework::GUI {

enum class MouseButton : int32_t {
    None,
    Mouse0,
    Mouse1,
    Mouse2,
    Mouse3,
    Mouse4,
    Mouse5,
    Mouse6,
    Other,
    Left = Mouse0,
    Right = Mouse1,
    Middle = Mouse2
};

enum class KeyCommand : int32_t { None, Left, Right, Up, Down, Enter, Cancel, Home, End, Tab };

struct UIEventArgs {
    bool handled = false; // set by a handler: nobody else gets the event
};

struct MouseEventArgs : UIEventArgs {
    Engine::Vector2 mousePosition; // where the control's own place is measured
    bool shift = false;
    bool ctrl = false;
    bool alt = false;
};

struct MouseClickEventArgs : MouseEventArgs {
    MouseButton button = MouseButton::None;
    int clickCount = 0;
};

struct MouseMoveEventArgs : MouseEventArgs {
    MouseButton button = MouseButton::None;
    Engine::Vector2 delta; // since the last event, or turns of the wheel
};

struct KeyEventArgs : UIEventArgs {
    Engine::KeyCode key = Engine::KeyCode::None;
    char32_t character = 0;
};

// A key that means the same to all controls; it goes to the one with the focus, or under the mouse.
struct UICommand {
    KeyCommand key = KeyCommand::None;
    Engine::Vector2 mousePosition; // pixels from the top left of the screen
    bool control = false;
    bool shift = false;
    bool alt = false;

    void Reset() { *this = {}; }
    bool GetDefaultInput(); // from this frame's keys; whether there is something to do
};

} // namespace Olvex::Framework::GUI
