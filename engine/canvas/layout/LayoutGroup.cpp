/*
 * Collects the children that a group lays out, combines the wishes of a rectangle's components and
 * finds where aligned content begins. Derived groups build their Measure and Arrange on these.
 */
#include "engine/canvas/layout/LayoutGroup.h"

#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/layout/LayoutPass.h"
#include "engine/objects/Object.h"

namespace Engine {

void LayoutGroup::LayOutNow() {
    if (running()) LayoutPass::LayOutNow(rect());
}

void LayoutGroup::Measure(Axis axis) {
    // The list is made in the pass for widths and kept for the one for heights.
    if (axis != Axis::Horizontal) return;
    children_->clear();
    for (const Object* each : object().children()) {
        CanvasRect* child = CanvasRect::Of(*each);
        if (!child || !child->running()) continue;
        const LayoutElement* element = CanvasParts::IfRunning(child->parts().element);
        if (!element || !element->ignoresLayout()) children_->push_back(child);
    }
}

LayoutWish LayoutGroup::WishOf(const CanvasRect& rect, Axis axis) {
    // Starting at zero removes negative wishes, while the overruling ones start at -1, so that a
    // missing one can be told from a zero.
    LayoutWish common{0, 0, 0};
    LayoutWish overruling;
    for (const auto& [component, source] : rect.parts().sources) {
        if (!component->running()) continue;
        const LayoutWish wish = source->wish(axis);
        LayoutWish& sum = source->overrules() ? overruling : common;
        sum = {Math::Max(sum.min, wish.min), Math::Max(sum.preferred, wish.preferred),
               Math::Max(sum.flexible, wish.flexible)};
    }
    const auto rule = [](float ruling, float value) { return ruling >= 0 ? ruling : value; };
    const float min = rule(overruling.min, common.min);
    // If a LayoutElement sets a min of 60 and a preferred size of 50, the preferred size becomes
    // 60.
    return {min, Math::Max(min, rule(overruling.preferred, common.preferred)),
            rule(overruling.flexible, common.flexible)};
}

float LayoutGroup::InsetOf(Axis axis, float length) const {
    const int alignment = static_cast<int>(childAlignment_);
    // The alignments are numbered row by row, three to a row: MiddleRight is 5, so 5 % 3 = 2 means
    // right and 5 / 3 = 1 means middle.
    const int third = axis == Axis::Horizontal ? alignment % 3 : alignment / 3;
    const float room = rect().size()[static_cast<int>(axis)] - static_cast<float>(padding_.sum(axis)) - length;
    // A room of 40 gives 0, 20 or 40 before the content. If the content is too long, the room is
    // negative and centred content sticks out equally on both sides.
    return static_cast<float>(padding_.start(axis)) + room * static_cast<float>(third) / 2;
}

} // namespace Engine
