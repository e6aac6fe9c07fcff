// The base of all components on the elements of a canvas.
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

    void Attached() override; // adds a CanvasRect to the object if it has none

    // Setters call these after they have changed something.
    void NoteChange() const; // the appearance has changed: its canvas is drawn again
    void NoteWishes() const; // the wanted size has changed: the groups around it are laid out again

    // Returns false if the field has the value already.
    template <class Value>
    static bool Replace(Value& field, const Value& value) {
        if (field == value) return false;
        field = value;
        return true;
    }
};

} // namespace Engine
