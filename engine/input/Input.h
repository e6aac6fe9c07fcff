// What the player does with screen, mouse and keys.
#pragma once

#include <string>
#include <vector>

#include "engine/input/KeyCode.h"
#include "engine/input/Touch.h"

namespace Engine {

// A key as it was typed, with the repeats of a held one, or text; never both.
struct KeyStroke {
    KeyCode key = KeyCode::None;
    std::string text;
};

// All operations are static. What is read stands still within a frame. Positions are in pixels from the bottom left.
class Input {
public:
    // The fingers in the order in which they came down; a lifted one is there for one more frame.
    static const std::vector<Touch>& touches();

    // Keys and mouse buttons.
    static bool IsHeld(KeyCode key);
    static bool WentDown(KeyCode key); // in this frame
    static bool WentUp(KeyCode key);
    static const std::vector<KeyCode>& releasedKeys(); // in this frame, in order
    static bool anyHeld();
    static const std::vector<KeyStroke>& strokes(); // of this frame, in order

    // Whether a text is being typed: a device without keys shows some on its screen.
    static bool typing();
    static void setTyping(bool typing);

    static Vector2 mousePosition();
    static Vector2 mouseMovement(); // pixels in this frame; none when it is first seen
    static Vector2 mouseScroll();   // turns of the wheel in this frame, to the right and away from the player
    static bool cursorVisible();
    static void setCursorVisible(bool visible);

    // What happens, as told by a window or a script. The next frame sees it; but what would change a finger or a key a
    // second time in one frame waits for the frame after, with all that came later, so no short tap is lost.
    static void PutFinger(int finger, const Vector2& position);
    static void MoveFinger(int finger, const Vector2& position);
    static void LiftFinger(int finger);
    static void CancelFinger(int finger); // the device took the touch away
    static void Press(KeyCode key);       // again while it is held: a repeat
    static void Release(KeyCode key);
    static void Type(const std::string& text);
    static void MoveMouse(const Vector2& position);
    static void Scroll(const Vector2& turns);
    static void ReleaseAll(); // the player has left the program
};

} // namespace Engine
