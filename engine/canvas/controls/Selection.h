// The one element of all canvases that is selected, as by a tap: typed text goes to it.
#pragma once

namespace Engine {

class Object;

// Components that want to know. All of the element's that run are told.
class SelectionTarget {
public:
    virtual void Selected() {} // again with each press
    virtual void Deselected() {}

protected:
    ~SelectionTarget() = default;
};

class Selection {
public:
    static Object* current();         // stays when it is switched off
    static void Set(Object* element); // or none
    static void Press(Object* element);
};

} // namespace Engine
