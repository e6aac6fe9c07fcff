// Parameters of an animator that remember their values.
#pragma once

#include <string>

#include "engine/animation/NameHash.h"
#include "engine/base/Event.h"

namespace Engine {
class Animator;
enum class ParameterKind : uint8_t;
} // namespace Engine

namespace Olvex::Framework {

class AnimatorManager;

// Made and owned by an AnimatorManager. Once the manager is destroyed, its parameters have no effect.
class AnimatorParameter : public Engine::Tracked {
public:
    ~AnimatorParameter() override;

    const std::string name;
    const Engine::ParameterKind parameterType;
    Engine::Event<AnimatorParameter&> changed; // not raised by triggers

    virtual void Recommit() = 0; // sets the stored value in the animator again
    virtual void Enable() {}     // called when the manager is enabled

protected:
    AnimatorParameter(AnimatorManager& owner, const std::string& name, Engine::ParameterKind type);

    Engine::Animator* animator() const;
    Engine::NameHash id() const { return id_; }

private:
    Engine::NameHash id_;
    Engine::Ref<AnimatorManager> owner_;
};

// Passes its value to the animator when the value changes, and always at the first call after the manager was enabled.
template <class T>
class SteadyParameter final : public AnimatorParameter {
public:
    SteadyParameter(AnimatorManager& owner, const std::string& name);

    T value() const { return value_; }
    void setValue(T value);

    void Recommit() override;
    void Enable() override { firstSet_ = true; }

private:
    T value_{};
    bool firstSet_ = true;
};

using BooleanParameter = SteadyParameter<bool>;
using IntegerParameter = SteadyParameter<int>;

// Passes its value to the animator at every call. If animation curves control the parameter, `value` reads it back from
// the animator.
class FloatParameter final : public AnimatorParameter {
public:
    FloatParameter(AnimatorManager& owner, const std::string& name);

    float value();
    void setValue(float value);
    void SetValue(float value, float dampingTime, float frameTime); // the animator approaches the value gradually
    void UpdateValueFromAnimator(const Engine::Animator& animator);
    bool isControlledByCurve() const { return isControlledByCurve_; }

    void Recommit() override;

private:
    void Store(float value);

    float value_ = 0;
    bool isControlledByCurve_;
};

class TriggerParameter final : public AnimatorParameter {
public:
    TriggerParameter(AnimatorManager& owner, const std::string& name);

    void Set();
    void Reset();

    void Recommit() override {}
};

} // namespace Olvex::Framework
