// What a finger or the mouse does to the elements of canvases.
#pragma once

#include "engine/math/Vector2.h"

namespace Engine {

struct Pointer {
    static constexpr int Mouse = -1;

    int number = 0;   // the finger's, as in Touch, or Mouse
    Vector2 position; // pixels of the screen, from the bottom left
    Vector2 start;    // where it came down
};

// Components that want to know have one of these interfaces or more. What happens goes to the touched object, or else
// to the nearest one above it that has such a component: all of them there that run are told.

class PressTarget {
public:
    virtual void PointerCame() {} // over it or something on it, as a mouse also does without a press
    virtual void PointerLeft() {}
    virtual void Pressed(const Pointer&) {}
    virtual void Released(const Pointer&) {} // once after each Pressed, also when something else is dragged instead
    virtual void Clicked(const Pointer&) {}  // lifted where it was pressed, and nothing was dragged

protected:
    ~PressTarget() = default;
};

class DragTarget {
public:
    virtual void Caught(const Pointer&) {} // by a finger that may go on to drag it
    virtual void DragBegan(const Pointer&) {}
    virtual void Dragged(const Pointer&) {} // also right after DragBegan
    virtual void DragEnded(const Pointer&) {}

protected:
    ~DragTarget() = default;
};

class WheelTarget {
public:
    virtual void WheelTurned(const Vector2& turns) = 0; // as Input::mouseScroll has them

protected:
    ~WheelTarget() = default;
};

} // namespace Engine
