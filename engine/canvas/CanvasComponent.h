// The base of the components that an element of a canvas has beside its rectangle.
#pragma once

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Component.h"

namespace Engine {

class CanvasComponent : public Component {
public:
    CanvasRect& rect() const { return *CanvasRect::Of(object()); }

protected:
    CanvasComponent() = default;
    CanvasComponent(const CanvasComponent&) = default;

    void Attached() override; // makes the rectangle when there is none

    // For setters, after they have changed something.
    void NoteChange() const; // it looks different: its canvas is drawn anew
    void NoteWishes() const; // a layout group has to know

    // False when the field has the value already.
    template <class Value>
    static bool Replace(Value& field, const Value& value) {
        if (field == value) return false;
        field = value;
        return true;
    }
};

} // namespace Engine
