/*
 * Keeps the one selected object for all canvases and tells its running components when they gain
 * or lose the selection. Set ignores the object that is already selected, while Press reports
 * Selected to it again.
 */
#include "engine/canvas/Selection.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"

namespace Engine {

namespace {

Ref<Object> selected;

void Tell(const Ref<Object>& element, void (SelectionTarget::*report)()) {
    for (size_t i = 0; element && i < element->components().size(); ++i) {
        Component* component = element->components()[i];
        auto* target = component->running() ? dynamic_cast<SelectionTarget*>(component) : nullptr;
        if (target) Log::Contain("selection", component, [=] { (target->*report)(); });
    }
}

} // namespace

Object* Selection::current() { return selected.get(); }

void Selection::Set(Object* element) {
    if (selected != element) Press(element);
}

void Selection::Press(Object* element) {
    const Ref<Object> before = std::exchange(selected, element);
    if (before != element) Tell(before, &SelectionTarget::Deselected);
    // A Deselected report may itself have selected something else; then this element is no longer
    // told.
    if (selected == element) Tell(selected, &SelectionTarget::Selected);
}

} // namespace Engine
