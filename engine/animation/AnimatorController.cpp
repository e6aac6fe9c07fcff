/*
 * Builds up what an animator can play: parameters, layers of states, and the transitions between
 * them. Names of parameters are turned into indexes into the controller's list as soon as a state
 * or transition mentions them, so a parameter has to be added first, or Need throws. Layers,
 * states and transitions are each held by a unique_ptr, so the references handed out for chaining
 * stay valid while more are added.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/animation/Clip.h"
#include "engine/animation/StateHook.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"

namespace Engine {

// ---- Transitions ----

AnimatorTransition& AnimatorTransition::When(std::string_view parameter, Comparison comparison, double value) {
    conditions_.push_back({controller_->Need(parameter), comparison, value});
    return *this;
}

AnimatorTransition& AnimatorTransition::After(double share) {
    // Written as a negation so that NaN is refused too. Negative shares stay free for the default
    // of -1, which stands for no such limit.
    if (!(share >= 0)) throw OutOfRange("a state can't be left before it begins");
    after_ = share;
    return *this;
}

AnimatorTransition& AnimatorTransition::Over(float seconds) {
    seconds_ = seconds;
    return *this;
}

// ---- States ----

AnimatorState::AnimatorState(AnimatorLayer& layer, std::string name, float length, bool loops)
    : loops(loops),
      controller_(layer.controller_),
      name_(std::move(name)),
      hash_(layer.name + "." + name_),
      shortHash_(name_.substr(name_.rfind('.') + 1)),
      length_(length),
      speedParameter_(AnimatorController::None) {
    // Also refuses NaN. The hashes come from name_, as the argument has been moved away:
    // "Vault.Jump" in the layer "Body" gets the hash of "Body.Vault.Jump" and the short hash of
    // "Jump". A name without a dot is its own short name, since npos + 1 is 0.
    if (!(length > 0)) throw OutOfRange("the state \"" + name_ + "\" needs a length");
}

AnimatorState& AnimatorState::SpeedBy(std::string_view parameter) {
    speedParameter_ = controller_->Need(parameter);
    return *this;
}

AnimatorTransition& AnimatorState::To(AnimatorState& next) {
    return *transitions_.emplace_back(std::make_unique<AnimatorTransition>(*controller_, next));
}

void AnimatorState::AddHook(HookMaker make) {
    // The state keeps only an index into the controller's list, which numbers the hooks of all
    // states together. It has to be taken before the push: with two hooks there already, the new
    // one is number 2.
    hooks_.push_back(controller_->hooks_.size());
    controller_->hooks_.push_back(std::move(make));
}

AnimatorState& AnimatorState::Drive(std::string_view parameter, Curve curve) {
    // Looked up before anything changes, so an unknown name leaves the state and the parameters as
    // they were.
    const size_t index = controller_->Need(parameter);
    controller_->parameters_[index].driven = true;
    driven_.push_back({index, std::move(curve)});
    return *this;
}

// ---- Layers ----

AnimatorState& AnimatorLayer::Add(const std::string& name, float length, bool loops) {
    // Only full paths must differ. "Vault.Jump" and "Climb.Jump" can share a layer although their
    // short hashes are equal.
    const NameHash hash(this->name + "." + name);
    for (const auto& state : states_) {
        if (state->hash_ == hash) throw ArgumentError("there is a state \"" + name + "\" already");
    }
    return *states_.emplace_back(std::make_unique<AnimatorState>(*this, name, length, loops));
}

AnimatorState& AnimatorLayer::Add(const std::string& name, const Ref<Clip>& clip) {
    // The reference must hold a clip, as it is read at once. The state gets its own copy of
    // `loops`, so changing the clip's flag later doesn't affect it.
    AnimatorState& state = Add(name, clip->length(), clip->loops);
    state.clip_ = clip;
    return state;
}

AnimatorTransition& AnimatorLayer::FromAnywhere(AnimatorState& next) {
    return *fromAnywhere_.emplace_back(std::make_unique<AnimatorTransition>(*controller_, next));
}

AnimatorState* AnimatorLayer::Find(NameHash state) const {
    for (const auto& each : states_) {
        // The first match in order of adding wins, so a last part that several states share finds
        // the earliest of them.
        if (each->hash_ == state || each->shortHash_ == state) return each.get();
    }
    return nullptr;
}

// ---- The controller ----

AnimatorLayer& AnimatorController::AddLayer(const std::string& name, float weight) {
    return *layers_.emplace_back(std::make_unique<AnimatorLayer>(*this, name, weight));
}

void AnimatorController::Add(const std::string& name, ParameterKind kind, double start) {
    // Compares hashes, not text, so a different name with an equal hash would be refused as well.
    if (IndexOf(name) != None) throw ArgumentError("there is a parameter \"" + name + "\" already");
    parameters_.push_back({name, name, kind, start});
}

size_t AnimatorController::IndexOf(NameHash parameter) const {
    for (size_t i = 0; i < parameters_.size(); ++i) {
        if (parameters_[i].hash == parameter) return i;
    }
    return None;
}

size_t AnimatorController::Find(NameHash parameter) const {
    const size_t index = IndexOf(parameter);
    // Remembers each unknown hash, so that a lookup repeated in every frame doesn't fill the log.
    // The caller still gets None and must check for it before using the index.
    if (index == None && std::find(missing_.begin(), missing_.end(), parameter) == missing_.end()) {
        missing_.push_back(parameter);
        Log::Warning("\"" + name + "\" has no parameter with the hash " + std::to_string(parameter.value));
    }
    return index;
}

size_t AnimatorController::Need(std::string_view parameter) const {
    const size_t index = IndexOf(parameter);
    if (index == None) throw ArgumentError("no parameter \"" + std::string(parameter) + "\" has been added");
    return index;
}

} // namespace Engine
