// Keys that control an animator and the limbs of its figure.
#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "engine/animation/BodyPoser.h"
#include "framework/presentation/tracks/EventOrientedKey.h"

namespace Olvex::Framework::Sequence {

// Without an animator these keys do nothing. Those for looks and limbs also need a BodyPoser on the same object.
class AnimatorKey : public EventOrientedKey {
public:
    Engine::Ref<Engine::Animator> animator; // set by the track

    // GradualKey overrides this, as its change takes time.
    bool isSingleExecution() const override { return true; }

protected:
    // Searches anew on each call, and gives null if there is no animator or it has no BodyPoser,
    // so callers must check.
    Engine::BodyPoser* poser() const { return animator ? animator->Find<Engine::BodyPoser>() : nullptr; }
};

class CrossFadeAnimatorKey : public AnimatorKey {
public:
    explicit CrossFadeAnimatorKey(std::string stateName = "Idle") : stateName(std::move(stateName)) {}

    std::string stateName;
    float transitionDuration = 0.3f; // this and the next are parts of the state's length
    float normalizedTime = 0;        // where in the state to begin
    int layer = 0;

    void FireEvent() override;
};

// Changes a number gradually from its present value to `value`.
template <class Base>
class GradualKey : public Base {
public:
    // The number reached at the end; the one at the start is read only in StartEvent.
    float value = 0;

    float duration() const { return duration_; } // seconds
    // The lower limit keeps UpdateEvent from dividing by zero: a duration of 0 or less becomes
    // 0.001.
    void setDuration(float duration) { duration_ = std::max(duration, 0.001f); }

    bool isSingleExecution() const override { return false; }
    float length() const override { return duration_; }
    // Must run before UpdateEvent, which would otherwise start from 0 or from the start value of
    // an earlier run.
    void StartEvent() override { startValue_ = current(); }
    void UpdateEvent(float time) override {
        // `time` is the sequence's time, not the time since the key began. A key at 2 lasting 4
        // seconds, going from 0 to 1, gives 0.25 at 3.
        Apply(Engine::Math::Lerp(startValue_, value, (time - this->fireTime()) / duration_));
    }
    // Sets the exact value, as the last update may come before the end of the duration.
    void FinishEvent() override { Apply(value); }
    // Firing the key directly skips the transition and jumps to the final value.
    void FireEvent() override { FinishEvent(); }

protected:
    // Further arguments go to the constructor of Base: none for AnimatorKey, the parameter's name
    // for ParameterAnimatorKey.
    template <class... Arguments>
    GradualKey(float value, float duration, Arguments... arguments) : Base(std::move(arguments)...), value(value) {
        setDuration(duration);
    }

    // Reads the number as it is now. Both this and Apply must cope with a missing animator, since
    // GradualKey doesn't check for one.
    virtual float current() const = 0;
    virtual void Apply(float value) = 0;

private:
    // The constructor replaces this 0 through setDuration, so it is never used as a divisor.
    float duration_ = 0;
    float startValue_ = 0;
};

// Fades a layer in or out; `weight` is stored as the base class's `value`.
class LayerWeightAnimatorKey : public GradualKey<AnimatorKey> {
public:
    LayerWeightAnimatorKey(int layerIndex, float weight, float duration)
        : GradualKey(weight, duration), layerIndex(layerIndex) {}

    int layerIndex;

protected:
    float current() const override;
    void Apply(float weight) override;
};

// ---- Parameters ----

class ParameterAnimatorKey : public AnimatorKey {
public:
    std::string parameterName;

protected:
    // Protected because only derived keys know what to do with the parameter.
    explicit ParameterAnimatorKey(std::string parameterName) : parameterName(std::move(parameterName)) {}
};

class BooleanAnimatorKey : public ParameterAnimatorKey {
public:
    explicit BooleanAnimatorKey(std::string parameterName, bool value = true)
        : ParameterAnimatorKey(std::move(parameterName)), value(value) {}

    bool value;

    void FireEvent() override;
};

class IntengerAnimatorKey : public ParameterAnimatorKey {
public:
    IntengerAnimatorKey(std::string parameterName, int value)
        : ParameterAnimatorKey(std::move(parameterName)), value(value) {}

    int value;

    void FireEvent() override;
};

// GradualKey sits between this class and ParameterAnimatorKey, so the name is passed up through
// it.
class FloatAnimatorKey : public GradualKey<ParameterAnimatorKey> {
public:
    FloatAnimatorKey(std::string parameterName, float value, float duration)
        : GradualKey(value, duration, std::move(parameterName)) {}

protected:
    float current() const override;
    void Apply(float value) override;
};

class TriggerAnimatorKey : public ParameterAnimatorKey {
public:
    explicit TriggerAnimatorKey(std::string parameterName) : ParameterAnimatorKey(std::move(parameterName)) {}

    void FireEvent() override;
};

// ---- The figure. Positions are in world space, weights from 0 to 1 ----

class LookAtAnimatorKey : public AnimatorKey {
public:
    LookAtAnimatorKey(const Engine::Vector3& lookAtPosition, float weight)
        : lookAtPosition(lookAtPosition), weight(weight) {}

    Engine::Vector3 lookAtPosition;
    float weight;
    // The constructor leaves this and the next three at 0. Firing the key writes all of them,
    // replacing what an earlier key has set.
    float bodyWeight = 0;
    float headWeight = 0;
    float eyesWeight = 0;
    float clampWeight = 0;

    void FireEvent() override;
};

class IkPositionAnimatorKey : public AnimatorKey {
public:
    IkPositionAnimatorKey(Engine::LimbName goal, const Engine::Vector3& goalPosition, float weight)
        : goal(goal), goalPosition(goalPosition), weight(weight) {}

    Engine::LimbName goal;
    Engine::Vector3 goalPosition;
    float weight;

    void FireEvent() override;
};

class IkRotationAnimatorKey : public AnimatorKey {
public:
    IkRotationAnimatorKey(Engine::LimbName goal, const Engine::Vector3& goalRotation, float weight)
        : goal(goal), goalRotation(goalRotation), weight(weight) {}

    Engine::LimbName goal;
    // Turned into a quaternion only when the key fires.
    Engine::Vector3 goalRotation; // degrees
    float weight;

    void FireEvent() override;
};

} // namespace Olvex::Framework::Sequence
