// The arguments of control events, and commands that are triggered by keys.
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
    bool handled = false; // set it to true to keep the event from others
};

struct MouseEventArgs : UIEventArgs {
    Engine::Vector2 mousePosition; // in the coordinates of the control's position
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
    Engine::Vector2 delta; // pixels since the last event, or the turns of the wheel
};

struct KeyEventArgs : UIEventArgs {
    Engine::KeyCode key = Engine::KeyCode::None;
    char32_t character = 0;
};

// A key with the same meaning for all controls. It goes to the control with the focus or under the mouse.
struct UICommand {
    KeyCommand key = KeyCommand::None;
    Engine::Vector2 mousePosition; // pixels from the screen's top left corner
    bool control = false;
    bool shift = false;
    bool alt = false;

    void Reset() { *this = {}; }
    bool GetDefaultInput(); // reads this frame's keys; false if no command, Shift or Control is pressed
};

} // namespace Olvex::Framework::GUI
