// The base of what lays out the children of its rectangle.
#pragma once

#include <vector>

#include "engine/canvas/CanvasComponent.h"

namespace Engine {

// It is laid out anew in the frame in which a child, a wish or its size changes. A derived group finds its own wishes
// in Measure, after the children have theirs, and places the children in Arrange; each for widths first, then for
// heights.
class LayoutGroup : public CanvasComponent, public LayoutSource, public LayoutController {
public:
    const Padding& padding() const { return padding_; }
    void setPadding(const Padding& padding) { Write(padding_, padding); }
    Alignment childAlignment() const { return childAlignment_; }
    void setChildAlignment(Alignment alignment) { Write(childAlignment_, alignment); }

    void LayOutSoon() { NoteWishes(); } // in this frame's layout
    void LayOutNow();                   // with all groups that it stands in

    void Measure(Axis axis) override; // finds the children that take part
    LayoutWish wish(Axis axis) const override { return wishes_[static_cast<int>(axis)]; }

    // What the components of a rectangle wish together: preferred is not below min, and nothing is below 0.
    static LayoutWish WishOf(const CanvasRect& rect, Axis axis);

protected:
    // In their order: those that run and don't ignore the layout.
    const std::vector<CanvasRect*>& children() const { return *children_; }
    void setWish(Axis axis, const LayoutWish& wish) { wishes_[static_cast<int>(axis)] = wish; }

    // Where a length begins within the padding, from the left or upper edge, as the children are aligned.
    float InsetOf(Axis axis, float length) const;

    template <class Value>
    void Write(Value& field, const Value& value) {
        if (Replace(field, value)) LayOutSoon();
    }

private:
    Padding padding_;
    Alignment childAlignment_ = Alignment::UpperLeft;
    LayoutWish wishes_[2];
    Transient<std::vector<CanvasRect*>> children_; // of the layout under way
};

} // namespace Engine
