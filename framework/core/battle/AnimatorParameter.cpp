/*
 * Keeps a copy of a parameter's value and passes it to the animator of the owning manager. All
 * access goes through `animator`, which gives null once the manager is gone; setters then neither
 * store nor raise anything. Booleans and integers skip repeated values, numbers are sent at every
 * call, and triggers store nothing.
 */
#include "framework/core/battle/AnimatorParameter.h"

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "framework/core/battle/AnimatorManager.h"

namespace Olvex::Framework {

using Engine::Animator;
using Engine::ParameterKind;

AnimatorParameter::AnimatorParameter(AnimatorManager& owner, const std::string& name, ParameterKind type)
    : Tracked(Engine::Slots::Take(this)), name(name), parameterType(type), id_(name), owner_(&owner) {}

// Gives back the slot that the constructor took.
AnimatorParameter::~AnimatorParameter() { Engine::Slots::Release(slot()); }

Animator* AnimatorParameter::animator() const {
    return owner_ && !owner_->isDestroyed() ? &owner_->animator() : nullptr;
}

template <class T>
SteadyParameter<T>::SteadyParameter(AnimatorManager& owner, const std::string& name)
    : AnimatorParameter(owner, name, std::is_same_v<T, bool> ? ParameterKind::Boolean : ParameterKind::Integer) {}

template <class T>
void SteadyParameter<T>::setValue(T value) {
    // After Enable, setValue(false) is sent and raises `changed` even if false is already stored;
    // a second setValue(false) is skipped.
    if (!animator() || (value == value_ && !firstSet_)) return;
    value_ = value;
    firstSet_ = false;
    // Comes before the event, so that handlers find the animator up to date.
    Recommit();
    changed(*this);
}

template <class T>
void SteadyParameter<T>::Recommit() {
    Animator* animator = this->animator();
    if (!animator) return;
    if constexpr (std::is_same_v<T, bool>) {
        animator->setBoolean(id(), value_);
    } else {
        animator->setInteger(id(), value_);
    }
}

// The template's bodies are in this source file, so other files can use only the types
// instantiated here.
template class SteadyParameter<bool>;
template class SteadyParameter<int>;

// ---- Numbers ----

FloatParameter::FloatParameter(AnimatorManager& owner, const std::string& name)
    : AnimatorParameter(owner, name, ParameterKind::Number), isControlledByCurve_(owner.animator().driven(id())) {}

float FloatParameter::value() {
    const Animator* animator = this->animator();
    // Reading may thus store a new value and raise `changed`, which is why `value` is not const.
    if (animator && isControlledByCurve_) UpdateValueFromAnimator(*animator);
    return value_;
}

void FloatParameter::UpdateValueFromAnimator(const Animator& animator) { Store(animator.number(id())); }

void FloatParameter::setValue(float value) {
    Animator* animator = this->animator();
    if (!animator) return;
    Store(value);
    // Sent even if the stored value is the same, since after a damped SetValue the animator may
    // not have reached it yet.
    animator->setNumber(id(), value_);
}

void FloatParameter::SetValue(float value, float dampingTime, float frameTime) {
    Animator* animator = this->animator();
    if (!animator) return;
    // Stores the target, not the damped value, so a Recommit on the way jumps straight to the
    // target.
    Store(value);
    animator->Approach(id(), value_, dampingTime, frameTime);
}

void FloatParameter::Store(float value) {
    if (value == value_) return;
    value_ = value;
    changed(*this);
}

void FloatParameter::Recommit() {
    Animator* animator = this->animator();
    // A parameter driven by a curve is left to the curve.
    if (animator && !isControlledByCurve_) animator->setNumber(id(), value_);
}

// ---- Triggers ----

TriggerParameter::TriggerParameter(AnimatorManager& owner, const std::string& name)
    : AnimatorParameter(owner, name, ParameterKind::Trigger) {}

void TriggerParameter::Set() {
    if (Animator* animator = this->animator()) animator->Trigger(id());
}

void TriggerParameter::Reset() {
    if (Animator* animator = this->animator()) animator->ResetTrigger(id());
}

} // namespace Olvex::Framework
