// What a finger or the mouse does to the elements of canvases.
#pragma once

#include "engine/math/Vector2.h"

namespace Engine {

struct Pointer {
    static constexpr int Mouse = -1;

    int number = 0;   // the finger's, as in Touch, or Mouse
    Vector2 position; // pixels of the screen, from the bottom left
    Vector2 start;    // where it was pressed
};

// Components that react to pointers implement one or more of these interfaces. The touched object is told, or else the
// nearest one above it with such a component. All enabled components on that object are told.

class PressTarget {
public:
    virtual void PointerCame() {} // onto the object or one below it; a mouse needn't be pressed
    virtual void PointerLeft() {}
    virtual void Pressed(const Pointer&) {}
    virtual void Released(const Pointer&) {} // once after each Pressed, even if a drag of another object began
    virtual void Clicked(const Pointer&) {}  // released over the object where it was pressed, without a drag

protected:
    ~PressTarget() = default;
};

class DragTarget {
public:
    virtual void Caught(const Pointer&) {} // touched; a drag may follow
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
