/*
 * Keeps the selected element and tells the old and the new one about changes; Set ignores the
 * element that is already selected, whereas Press tells it again.
 */
#include "engine/canvas/controls/Selection.h"

#include "engine/objects/TellComponents.h"

namespace Engine {

namespace {

Ref<Object> selected;

void Tell(const Ref<Object>& element, void (SelectionTarget::*report)()) {
    if (!element) return;
    TellComponents<SelectionTarget>(*element, "selection", Listeners::Running,
                                    [=](SelectionTarget& to) { (to.*report)(); });
}

} // namespace

Object* Selection::current() { return selected.get(); }

void Selection::Set(Object* element) {
    if (selected != element) Press(element);
}

void Selection::Press(Object* element) {
    const Ref<Object> before = std::exchange(selected, element);
    if (before != element) Tell(before, &SelectionTarget::Deselected);
    // A listener of Deselected may have selected something else, in which case this element is no
    // longer told.
    if (selected == element) Tell(selected, &SelectionTarget::Selected);
}

} // namespace Engine
