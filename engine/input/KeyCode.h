// Keys and buttons by number.
#pragma once

#include <cstdint>

namespace Engine {

// The numbers are stored in players' key bindings. A key that types a character has the code of that character (lower
// case), or its negative if it is above 255. Any other number may be cast to a KeyCode too.
enum class KeyCode : int32_t {
    None = 0,
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Escape = 27, // also the device's back button
    Space = 32,
    A = 97,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    Delete = 127,
    KeypadEnter = 271,
    Up = 273,
    Down,
    Right,
    Left,
    Insert,
    Home,
    End,
    PageUp,
    PageDown,
    F1 = 282,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    RightShift = 303,
    LeftShift,
    RightControl,
    LeftControl,
    RightAlt,
    LeftAlt,
    RightCommand,
    LeftCommand,
    Menu = 319,
    MouseLeft = 323,
    MouseRight,
    MouseMiddle,
};

// The mouse's buttons from 0: left, right, middle, others.
constexpr KeyCode MouseButton(int index) { return static_cast<KeyCode>(static_cast<int>(KeyCode::MouseLeft) + index); }

} // namespace Engine
