/*
 * Watches whether an animator layer is in one of a set of states, and reports changes as events.
 * The set holds hashes of full names, which begin with the layer's name. Sample notes a change and
 * RaiseEvents announces it later, so listeners don't run while the state is being sampled.
 */
#include "framework/core/battle/AnimatorStateGroup.h"

namespace Olvex::Framework {

AnimatorStateGroup::AnimatorStateGroup(const std::string& name, int layerIndex, const std::string& layerName)
    : Tracked(Engine::Slots::Take(this)), name(name), layerIndex(layerIndex), layerName_(layerName) {}

AnimatorStateGroup::~AnimatorStateGroup() { Engine::Slots::Release(slot()); }

std::string AnimatorStateGroup::FullName(const std::string& state) const {
    if (state.empty()) throw Engine::ArgumentError("Invalid state name");
    return layerName_ + "." + state;
}

// With layer "Base", sub-state machine "Reload" and state "Start", the result is
// "Base.Reload.Start". The other overload puts the layer in front.
std::string AnimatorStateGroup::FullName(const std::string& state, const std::string& subStateMachine) const {
    if (state.empty()) throw Engine::ArgumentError("Invalid state name");
    if (subStateMachine.empty()) throw Engine::ArgumentError("Invalid Sub-State Machine name");
    return FullName(subStateMachine + "." + state);
}

void AnimatorStateGroup::Add(Engine::NameHash state) {
    if (states_.Contains(state.value)) throw Engine::ArgumentError("State name already exist");
    states_.Add(state.value);
}

bool AnimatorStateGroup::Remove(Engine::NameHash state) { return states_.Remove(state.value); }

void AnimatorStateGroup::Sample(Engine::NameHash state) {
    const bool relevant = states_.Contains(state.value);
    // Without a change, an event that still waits in sideEvent_ is left alone.
    if (relevant == isRelevant_) return;
    isRelevant_ = relevant;
    sideEvent_ = relevant ? SideEvent::BecameRelevant : SideEvent::CeasedRelevant;
}

void AnimatorStateGroup::RaiseEvents() {
    // Cleared before the listeners run, so a change is announced once. A group that has just
    // become relevant raises becameRelevant and stayRelevant in the same call.
    const SideEvent event = std::exchange(sideEvent_, SideEvent::None);
    if (event == SideEvent::BecameRelevant) becameRelevant(*this);
    if (event == SideEvent::CeasedRelevant) ceaseRelevant(*this);
    if (isRelevant_) stayRelevant(*this);
}

} // namespace Olvex::Framework
