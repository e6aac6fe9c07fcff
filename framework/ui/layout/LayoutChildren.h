// Helper functions for layout groups: for their children, and for their own LayoutElement.
#pragma once

#include "engine/canvas/layout/LayoutElement.h"
#include "engine/objects/Object.h"

namespace Olvex::Framework {

// Calls `visit` for each child that takes part in the layout, in order.
template <class Visit>
void ForEachLaidOut(const Engine::Object& parent, bool ignoreInactive, Visit visit) {
    for (const Engine::Object* child : parent.children()) {
        Engine::CanvasRect* rect = Engine::CanvasRect::Of(*child);
        if (!rect || (ignoreInactive && !child->active())) continue;
        const auto* element = child->Find<Engine::LayoutElement>();
        if (!element || !element->ignoresLayout()) visit(*rect);
    }
}

// The position of an alignment along one axis. Near is left or top.
enum class LineEnd : uint8_t { Near, Middle, Far };
inline LineEnd EndOf(Engine::Alignment alignment, Engine::Axis axis) {
    const int value = static_cast<int>(alignment);
    return static_cast<LineEnd>(axis == Engine::Axis::Horizontal ? value % 3 : value / 3);
}

// Sets the minimum and preferred length of the object's LayoutElement, if it has one.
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
