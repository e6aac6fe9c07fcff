#include "framework/presentation/modules/ObjectActiveState.h"

#include "engine/objects/Object.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveUtil.h"

namespace Olvex::Framework::Modules {

using Engine::Object;

const IO::RecordTable& ObjectActiveState::State::recordTable() {
    static const IO::RecordTableOf<State> table({
        {"N", &State::name},
        {"IA", &State::isActive},
        {"Cs", &State::childs},
    });
    return table;
}

void ObjectActiveState::Save() {
    if (!root) root = &object();
    State state{object().name, root->active(), {}};
    AddChild(state, *root);
    data_ = IO::SaveUtil::SaveToXmlContent(state);
}

void ObjectActiveState::AddChild(State& parentState, const Object& parent) {
    for (const Object* child : parent.children()) {
        parentState.childs.push_back({child->name, child->active(), {}});
        AddChild(parentState.childs.back(), *child);
    }
}

void ObjectActiveState::Restore() {
    if (!root) root = &object();
    if (data_.empty()) return;
    State state;
    IO::SaveUtil::LoadFromXmlContent(state, data_);
    Restore(state, *root);
}

void ObjectActiveState::Restore(const State& parentState, Object& parent) {
    for (const State& state : parentState.childs) {
        if (Object* child = parent.Child(state.name)) Restore(state, *child);
    }
    if (parent.active() != parentState.isActive) parent.setActive(parentState.isActive);
}

} // namespace Olvex::Framework::Modules
