/*
 * Owns an animator's parameters and state groups and drives them from the object's callbacks.
 * Created lets the subclass fill both lists, for which the animator must already have been found.
 * Physics steps feed the animator's state to the groups, and frame steps let the groups raise
 * their events and carry out a delayed recommit.
 */
#include "framework/core/battle/AnimatorManager.h"

#include "engine/animation/Animator.h"

namespace Olvex::Framework {

void AnimatorManager::GetReferences() {
    DynamicBehaviour::GetReferences();
    animator_ = Find<Engine::Animator>();
    // Throwing here lets `animator` and the methods below use the reference without a test.
    if (!animator_) throw Engine::MissingArgument("Animator is null");
}

void AnimatorManager::Created() {
    DynamicBehaviour::Created();
    CreateParameters();
    CreateStates();
}

// ---- Parameters ----

template <class T>
T& AnimatorManager::Create(const std::string& name) {
    if (name.empty()) throw Engine::ArgumentError("Invalid parameter name");
    if (GetParameter(name)) throw Engine::ArgumentError("parameter name already exist");
    auto made = std::make_unique<T>(*this, name);
    // The reference stays valid while the list grows, because only the owning pointers are moved,
    // not the parameters.
    T& parameter = *made;
    parameters_->push_back(std::move(made));
    return parameter;
}

BooleanParameter& AnimatorManager::CreateBooleanParameter(const std::string& name) {
    return Create<BooleanParameter>(name);
}

IntegerParameter& AnimatorManager::CreateIntegerParameter(const std::string& name) {
    return Create<IntegerParameter>(name);
}

FloatParameter& AnimatorManager::CreateFloatParameter(const std::string& name) { return Create<FloatParameter>(name); }

TriggerParameter& AnimatorManager::CreateTriggerParameter(const std::string& name) {
    return Create<TriggerParameter>(name);
}

AnimatorParameter* AnimatorManager::GetParameter(const std::string& name) const {
    for (const auto& parameter : *parameters_) {
        if (parameter->name == name) return parameter.get();
    }
    return nullptr;
}

void AnimatorManager::Recommit(float delay) { recommitWatch_.Begin(delay); }

void AnimatorManager::Enabled() {
    DynamicBehaviour::Enabled();
    // Makes the next setValue of a boolean or integer parameter reach the animator even if the
    // value is the same.
    for (const auto& parameter : *parameters_) parameter->Enable();
}

// ---- State groups ----

AnimatorStateGroup& AnimatorManager::CreateStateGroup(const std::string& name, int layerIndex) {
    if (name.empty()) throw Engine::ArgumentError("Invalid group name");
    // Layers count from 0, so with two layers 0 and 1 are accepted and 2 throws.
    if (layerIndex < 0 || layerIndex >= animator_->layers()) throw Engine::IndexError("Invalid layerIndex");
    for (const auto& group : *stateGroups_) {
        if (group->name == name) throw Engine::ArgumentError("Group name already exist");
    }
    stateGroups_->push_back(std::make_unique<AnimatorStateGroup>(name, layerIndex, animator_->layerName(layerIndex)));
    return *stateGroups_->back();
}

std::string AnimatorManager::GetActiveGroupNames(int layerIndex) const {
    std::string names;
    for (const auto& group : *stateGroups_) {
        if (!group->isRelevant() || group->layerIndex != layerIndex) continue;
        if (!names.empty()) names += ", ";
        names += group->name;
    }
    return names;
}

void AnimatorManager::PhysicsStep() {
    for (const auto& group : *stateGroups_) {
        // A hash of 0 means that no transition is under way, and the current state counts. During
        // a transition, the group already sees the state being entered.
        const Engine::NameHash next = animator_->nextState(group->layerIndex).hash;
        group->Sample(next == 0 ? animator_->state(group->layerIndex).hash : next);
    }
}

void AnimatorManager::FrameStep() {
    if (recommitWatch_.isEnabledAndOver()) {
        // Ended first, so that one call of Recommit leads to one pass and not one in every later
        // frame.
        recommitWatch_.End();
        for (const auto& parameter : *parameters_) parameter->Recommit();
    }
    for (const auto& group : *stateGroups_) group->RaiseEvents();
}

} // namespace Olvex::Framework
