/*
 * Measures children along a line and places them, one axis at a time. Measure stores one wish per
 * child in childWishes_ and derives the group's own wish from them: sums along the line, the
 * largest values across it. Arrange then reads the stored wishes by index, so it has to follow
 * Measure for the same axis, with the same children in the same order.
 */
#include "engine/canvas/layout/LineGroup.h"

namespace Engine {

LayoutWish LineGroup::ChildWish(const CanvasRect& child, Axis axis) const {
    const bool sets = axis == Axis::Horizontal ? setsWidths : setsHeights;
    const bool fills = axis == Axis::Horizontal ? fillsWidth : fillsHeight;
    LayoutWish wish;
    if (sets) {
        wish = WishOf(child, axis);
    } else {
        // A length that the group doesn't set counts as fixed: minimum and preferred are both the
        // child's present size.
        const float length = child.size()[static_cast<int>(axis)];
        wish = {length, length, 0};
    }
    if (fills) wish.flexible = Math::Max(wish.flexible, 1);
    return wish;
}

void LineGroup::Measure(Axis axis) {
    LayoutGroup::Measure(axis);
    LayoutWish sum{0, 0, 0};
    childWishes_->clear();
    for (const CanvasRect* child : children()) {
        const LayoutWish wish = ChildWish(*child, axis);
        childWishes_->push_back(wish);
        if (axis == line_) {
            sum = {sum.min + wish.min, sum.preferred + wish.preferred, sum.flexible + wish.flexible};
        } else {
            sum = {Math::Max(sum.min, wish.min), Math::Max(sum.preferred, wish.preferred),
                   Math::Max(sum.flexible, wish.flexible)};
        }
    }
    float fixed = static_cast<float>(padding().sum(axis));
    // Three children have two gaps. Without the check for an empty group, size() - 1 would wrap
    // round to a huge number.
    if (axis == line_ && !children().empty()) fixed += spacing_ * static_cast<float>(children().size() - 1);
    setWish(axis, {sum.min + fixed, sum.preferred + fixed, sum.flexible});
}

void LineGroup::Arrange(Axis axis) {
    if (axis == line_) {
        ArrangeAlong();
    } else {
        ArrangeAcross(axis);
    }
}

void LineGroup::ArrangeAlong() {
    const bool sets = line_ == Axis::Horizontal ? setsWidths : setsHeights;
    const LayoutWish all = wish(line_);
    const float room = rect().size()[static_cast<int>(line_)];
    // With a room of 100, a minimum of 60 and a preferred length of 140, `part` below is 40 / 80 =
    // 0.5. Padding and spacing are in all three numbers and cancel out.
    const float left = room - all.preferred;
    // `part`: 0 gives all children their minimum, 1 their preferred length. `share`: extra length for a flexible wish
    // of 1.
    const float part = all.preferred > all.min ? Math::Clamp01((room - all.min) / (all.preferred - all.min)) : 1;
    const float share = left > 0 && all.flexible > 0 ? left / all.flexible : 0;

    const float used = share > 0 || left < 0 ? room : all.preferred;
    float inset = InsetOf(line_, used - static_cast<float>(padding().sum(line_)));
    for (size_t i = 0; i < children().size(); ++i) {
        CanvasRect* child = children()[i];
        const LayoutWish& wish = (*childWishes_)[i];
        const float length = Math::Lerp(wish.min, wish.preferred, part) + share * wish.flexible;
        if (sets) {
            child->PlaceFromEdge(line_, inset, length);
        } else { // centred in its room
            child->PlaceFromEdge(line_, inset + (length - wish.preferred) / 2, wish.preferred);
        }
        inset += length + spacing_;
    }
}

void LineGroup::ArrangeAcross(Axis axis) {
    const float room = rect().size()[static_cast<int>(axis)] - static_cast<float>(padding().sum(axis));
    const bool sets = axis == Axis::Horizontal ? setsWidths : setsHeights;
    for (size_t i = 0; i < children().size(); ++i) {
        CanvasRect* child = children()[i];
        const LayoutWish& wish = (*childWishes_)[i];
        // With room 100, minimum 20 and preferred length 60, an inflexible child gets 60 and a
        // flexible one 100. With room 10 both keep their minimum of 20.
        const float length =
            sets ? Math::Clamp(room, wish.min, wish.flexible > 0 ? Math::Max(room, wish.min) : wish.preferred)
                 : wish.preferred;
        child->PlaceFromEdge(axis, InsetOf(axis, length), length);
    }
}

} // namespace Engine
