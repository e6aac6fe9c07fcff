#include "framework/core/battle/AnimatorStateGroup.h"

namespace Olvex::Framework {

AnimatorStateGroup::AnimatorStateGroup(const std::string& name, int layerIndex, const std::string& layerName)
    : Tracked(Engine::Slots::Take(this)), name(name), layerIndex(layerIndex), layerName_(layerName) {}

AnimatorStateGroup::~AnimatorStateGroup() { Engine::Slots::Release(slot()); }

std::string AnimatorStateGroup::FullName(const std::string& state) const {
    if (state.empty()) throw Engine::ArgumentError("Invalid state name");
    return layerName_ + "." + state;
}

std::string AnimatorStateGroup::FullName(const std::string& state, const std::string& subStateMachine) const {
    if (state.empty()) throw Engine::ArgumentError("Invalid state name");
    if (subStateMachine.empty()) throw Engine::ArgumentError("Invalid Sub-State Machine name");
    return FullName(subStateMachine + "." + state);
}

void AnimatorStateGroup::Add(Engine::NameHash state) {
    const auto at = std::ranges::lower_bound(states_, state.value);
    if (at != states_.end() && *at == state.value) throw Engine::ArgumentError("State name already exist");
    states_.insert(at, state.value);
}

bool AnimatorStateGroup::Remove(Engine::NameHash state) { return std::erase(states_, state.value) > 0; }

void AnimatorStateGroup::Sample(Engine::NameHash state) {
    const bool relevant = std::ranges::binary_search(states_, state.value);
    if (relevant == isRelevant_) return;
    isRelevant_ = relevant;
    sideEvent_ = relevant ? SideEvent::BecameRelevant : SideEvent::CeasedRelevant;
}

void AnimatorStateGroup::RaiseEvents() {
    const SideEvent event = std::exchange(sideEvent_, SideEvent::None);
    if (event == SideEvent::BecameRelevant) becameRelevant(*this);
    if (event == SideEvent::CeasedRelevant) ceaseRelevant(*this);
    if (isRelevant_) stayRelevant(*this);
}

} // namespace Olvex::Framework
