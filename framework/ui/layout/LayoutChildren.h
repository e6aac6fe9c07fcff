// What the framework's layout groups ask about their children, and tell those above them.
#pragma once

#include "engine/canvas/layout/LayoutElement.h"
#include "engine/objects/Object.h"

namespace Olvex::Framework {

// Visits, in their order, the rectangles of the children that don't ignore the layout.
template <class Visit>
void ForEachLaidOut(const Engine::Object& parent, bool ignoreInactive, Visit visit) {
    for (const Engine::Object* child : parent.children()) {
        Engine::CanvasRect* rect = Engine::CanvasRect::Of(*child);
        if (!rect || (ignoreInactive && !child->active())) continue;
        const auto* element = child->Find<Engine::LayoutElement>();
        if (!element || !element->ignoresLayout()) visit(*rect);
    }
}

// Where an alignment lies along an axis, from the left or the top.
enum class LineEnd : uint8_t { Near, Middle, Far };
inline LineEnd EndOf(Engine::Alignment alignment, Engine::Axis axis) {
    const int value = static_cast<int>(alignment);
    return static_cast<LineEnd>(axis == Engine::Axis::Horizontal ? value % 3 : value / 3);
}

// As both the least and the preferred length of the object's LayoutElement, if it has one.
inline void WishLength(const Engine::Object& object, Engine::Axis axis, float length) {
    auto* element = object.Find<Engine::LayoutElement>();
    if (!element) return;
    if (axis == Engine::Axis::Horizontal) {
        element->setMinWidth(length);
        element->setPreferredWidth(length);
    } else {
        element->setMinHeight(length);
        element->setPreferredHeight(length);
    }
}

} // namespace Olvex::Framework
