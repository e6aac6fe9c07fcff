// The one selected element of all canvases, usually the last that was tapped. Typed text goes to it.
#pragma once

namespace Engine {

class Object;

// For components that react to selection. All enabled ones on the element are told.
class SelectionTarget {
public:
    virtual void Selected() {} // told again with each press
    virtual void Deselected() {}

protected:
    ~SelectionTarget() = default;
};

class Selection {
public:
    static Object* current();         // stays selected when it is disabled
    static void Set(Object* element); // null: none
    static void Press(Object* element);
};

} // namespace Engine
