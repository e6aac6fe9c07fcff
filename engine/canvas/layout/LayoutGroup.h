// The base of components that lay out the children of their rectangle.
#pragma once

#include <vector>

#include "engine/canvas/CanvasComponent.h"

namespace Engine {

// A group is laid out again in the frame in which its size, a child or a wish has changed. A derived group finds its
// own wishes in Measure, after its children have theirs, and places the children in Arrange. Both are called for widths
// first, then for heights.
class LayoutGroup : public CanvasComponent, public LayoutSource, public LayoutController {
public:
    const Padding& padding() const { return padding_; }
    void setPadding(const Padding& padding) { Write(padding_, padding); }
    Alignment childAlignment() const { return childAlignment_; }
    void setChildAlignment(Alignment alignment) { Write(childAlignment_, alignment); }

    void LayOutSoon() { NoteWishes(); } // in this frame's layout
    void LayOutNow();                   // together with all groups around it

    void Measure(Axis axis) override; // finds the children to be laid out
    LayoutWish wish(Axis axis) const override { return wishes_[static_cast<int>(axis)]; }

    // The combined wishes of a rectangle's components: nothing is negative, and preferred is at least min.
    static LayoutWish WishOf(const CanvasRect& rect, Axis axis);

protected:
    // The enabled children that don't ignore the layout, in their order.
    const std::vector<CanvasRect*>& children() const { return *children_; }
    void setWish(Axis axis, const LayoutWish& wish) { wishes_[static_cast<int>(axis)] = wish; }

    // Where content of this length begins, from the left or upper edge: depends on the padding and the alignment.
    float InsetOf(Axis axis, float length) const;

    template <class Value>
    void Write(Value& field, const Value& value) {
        if (Replace(field, value)) LayOutSoon();
    }

private:
    Padding padding_;
    Alignment childAlignment_ = Alignment::UpperLeft;
    LayoutWish wishes_[2];
    Transient<std::vector<CanvasRect*>> children_; // only valid during a layout
};

} // namespace Engine
