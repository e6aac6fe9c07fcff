// The player's input: touches, mouse and keys.
#pragma once

#include <string>
#include <vector>

#include "engine/input/KeyCode.h"
#include "engine/input/Touch.h"

namespace Engine {

// Either a pressed key, again for each repeat while it is held, or a typed text.
struct KeyStroke {
    KeyCode key = KeyCode::None;
    std::string text;
};

// All operations are static. Within a frame the values don't change. Positions are in pixels from the bottom left.
class Input {
public:
    // In the order in which the fingers touched the screen. A lifted finger stays for one more frame.
    static const std::vector<Touch>& touches();

    // Keys and mouse buttons.
    static bool IsHeld(KeyCode key);
    static bool WentDown(KeyCode key); // in this frame
    static bool WentUp(KeyCode key);
    static const std::vector<KeyCode>& releasedKeys(); // in this frame, in order
    static bool anyHeld();
    static const std::vector<KeyStroke>& strokes(); // of this frame, in order

    // Whether a text is being typed. A device without a keyboard then shows one on its screen.
    static bool typing();
    static void setTyping(bool typing);

    static Vector2 mousePosition();
    static Vector2 mouseMovement(); // in pixels, in this frame; 0 when the mouse is first seen
    static Vector2 mouseScroll();   // turns of the wheel in this frame, to the right and away from the player
    static bool cursorVisible();
    static void setCursorVisible(bool visible);

    // Report input; called by a window or a script. The next frame sees it. If something would change a finger or key a
    // second time in one frame, it waits for the next frame with everything after it, so that no short tap is lost.
    static void PutFinger(int finger, const Vector2& position);
    static void MoveFinger(int finger, const Vector2& position);
    static void LiftFinger(int finger);
    static void CancelFinger(int finger); // the device took the touch away
    static void Press(KeyCode key);       // calling it again while the key is held is a repeat
    static void Release(KeyCode key);
    static void Type(const std::string& text);
    static void MoveMouse(const Vector2& position);
    static void Scroll(const Vector2& turns);
    static void ReleaseAll(); // when the player leaves the program
};

} // namespace Engine
