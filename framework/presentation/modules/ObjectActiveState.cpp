/*
 * Copies the active flags of an object tree into nested states and later writes them back. Save
 * and Restore both fill in a missing root, and each Save replaces the earlier copy.
 */
#include "framework/presentation/modules/ObjectActiveState.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework::Modules {

using Engine::Object;

void ObjectActiveState::Save() {
    if (!root) root = &object();
    data_ = State{object().name, root->active(), {}};
    AddChild(*data_, *root);
}

void ObjectActiveState::AddChild(State& parentState, const Object& parent) {
    for (const Object* child : parent.children()) {
        parentState.childs.push_back({child->name, child->active(), {}});
        AddChild(parentState.childs.back(), *child);
    }
}

void ObjectActiveState::Restore() {
    if (!root) root = &object();
    if (data_) Restore(*data_, *root);
}

void ObjectActiveState::Restore(const State& parentState, Object& parent) {
    for (const State& state : parentState.childs) {
        if (Object* child = parent.Child(state.name)) Restore(state, *child);
    }
    // Calls setActive only on a real difference, so that objects already in the saved state aren't
    // switched again.
    if (parent.active() != parentState.isActive) parent.setActive(parentState.isActive);
}

} // namespace Olvex::Framework::Modules
