// The states of an animator and the transitions between them.
//
//     controller.AddBoolean("Aim");
//     controller.AddTrigger("Reload");
//     AnimatorLayer& body = controller.AddLayer("Body");
//     AnimatorState& hide = body.Add("Hide", 2, true);
//     AnimatorState& reload = body.Add("Reload", reloadClip);
//     hide.To(reload).When("Reload").Over(0.2f);
//     reload.To(hide).After(1);
//     reload.Add<ActorLeanOffset>(); // a StateHook, which is called while this state plays
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/NameHash.h"
#include "engine/math/Curve.h"
#include "engine/storage/Asset.h"

namespace Engine {

class AnimatorController;
class AnimatorLayer;
class AnimatorState;
class Clip;
class StateHook;

// The numbers are stored, so they must not change.
enum class ParameterKind : uint8_t { Number = 1, Integer = 3, Boolean = 4, Trigger = 9 };

struct AnimatorParameter {
    std::string name;
    NameHash hash;
    ParameterKind kind;
    double start;
    bool driven = false; // whether curves of states set it
};

enum class Comparison : uint8_t { Is, IsNot, Above, Below };

// A transition into a state. It begins as soon as all its conditions hold, and resets their triggers. If several could
// begin, those from FromAnywhere come first, then those that were added first.
class AnimatorTransition {
public:
    AnimatorTransition(AnimatorController& controller, AnimatorState& target)
        : controller_(&controller), target_(&target) {}

    AnimatorTransition& When(std::string_view parameter) { // true, or triggered
        return When(parameter, Comparison::IsNot, 0);
    }
    AnimatorTransition& Unless(std::string_view parameter) { return When(parameter, Comparison::Is, 0); }
    AnimatorTransition& When(std::string_view parameter, Comparison comparison, double value);

    // Not before this share of the old state has played. A looping state can be left only at this point of a loop.
    AnimatorTransition& After(double share);
    // Seconds in which the old state fades into the new one; without this call the change is immediate.
    AnimatorTransition& Over(float seconds);

private:
    friend class StateMachine;

    struct Condition {
        size_t parameter;
        Comparison comparison;
        double value;
    };

    AnimatorController* controller_;
    AnimatorState* target_;
    std::vector<Condition> conditions_;
    double after_ = -1;
    float seconds_ = 0;
};

// Makes a hook if there is none, else resets the existing one.
using HookMaker = std::function<void(std::unique_ptr<StateHook>& hook)>;

class AnimatorState {
public:
    AnimatorState(AnimatorLayer& layer, std::string name, float length, bool loops);

    const std::string& name() const { return name_; }
    NameHash hash() const { return hash_; } // of the full path: "Body.Reload", "Body.Vault.Jump"
    float length() const { return length_; }
    const Ref<Clip>& clip() const { return clip_; }

    bool loops;
    float speed = 1;
    AnimatorState& SpeedBy(std::string_view parameter); // a number that the speed is multiplied by

    AnimatorTransition& To(AnimatorState& next);

    // Adds a hook, which the caller sets up.
    template <class T>
    T& Add() {
        const auto model = std::make_shared<T>();
        AddHook([model](std::unique_ptr<StateHook>& hook) {
            if (hook) {
                static_cast<T&>(*hook) = *model;
            } else {
                hook = std::make_unique<T>(*model);
            }
        });
        return *model;
    }

    // Lets the state set a number, as a curve over its length, 0..1. While no such state plays, the number has its
    // start value.
    AnimatorState& Drive(std::string_view parameter, Curve curve);
    AnimatorState& Drive(std::string_view parameter, float value) { return Drive(parameter, Curve{{0, value}}); }

private:
    friend class AnimatorLayer;
    friend class StateMachine;

    struct Driven {
        size_t parameter;
        Curve curve;
    };

    void AddHook(HookMaker make);

    AnimatorController* controller_;
    std::string name_;
    NameHash hash_;
    NameHash shortHash_; // of the last part of the name
    float length_;
    Ref<Clip> clip_;
    size_t speedParameter_;
    std::vector<std::unique_ptr<AnimatorTransition>> transitions_;
    std::vector<size_t> hooks_;
    std::vector<Driven> driven_;
};

// Layers play their states side by side. Each begins with the state that was added first.
class AnimatorLayer {
public:
    AnimatorLayer(AnimatorController& controller, std::string name, float weight)
        : name(std::move(name)), weight(weight), controller_(&controller) {}

    const std::string name;
    const float weight; // at the start: how much it covers the layers before it

    // Adds a state with the motion and the calls of a clip, or with only a length in seconds. The name may begin with a
    // group: "Vault.Jump".
    AnimatorState& Add(const std::string& name, const Ref<Clip>& clip);
    AnimatorState& Add(const std::string& name, float length = 1, bool loops = false);

    // A transition from any other state, even during another transition.
    AnimatorTransition& FromAnywhere(AnimatorState& next);

    const std::vector<std::unique_ptr<AnimatorState>>& states() const { return states_; }
    // By the full path or by the last part of the name; none if there is no such state.
    AnimatorState* Find(NameHash state) const;

private:
    friend class AnimatorState;
    friend class StateMachine;

    AnimatorController* controller_;
    std::vector<std::unique_ptr<AnimatorState>> states_;
    std::vector<std::unique_ptr<AnimatorTransition>> fromAnywhere_;
};

class AnimatorController : public Asset {
public:
    AnimatorController() = default;
    AnimatorController(const AnimatorController&) = delete;

    // Parameters come first: transitions and states refer to them by name.
    void AddBoolean(const std::string& name, bool start = false) { Add(name, ParameterKind::Boolean, start); }
    void AddInteger(const std::string& name, int start = 0) { Add(name, ParameterKind::Integer, start); }
    void AddNumber(const std::string& name, float start = 0) { Add(name, ParameterKind::Number, start); }
    void AddTrigger(const std::string& name) { Add(name, ParameterKind::Trigger, 0); }
    const std::vector<AnimatorParameter>& parameters() const { return parameters_; }

    AnimatorLayer& AddLayer(const std::string& name, float weight = 1);
    const std::vector<std::unique_ptr<AnimatorLayer>>& layers() const { return layers_; }

private:
    friend class Animator;
    friend class AnimatorState;
    friend class AnimatorTransition;
    friend class StateMachine;

    static constexpr size_t None = SIZE_MAX;

    void Add(const std::string& name, ParameterKind kind, double start);
    size_t IndexOf(NameHash parameter) const;      // None if there is none
    size_t Find(NameHash parameter) const;         // None if there is none, which is logged once
    size_t Need(std::string_view parameter) const; // throws if there is none

    std::vector<AnimatorParameter> parameters_;
    std::vector<std::unique_ptr<AnimatorLayer>> layers_;
    std::vector<HookMaker> hooks_;
    mutable std::vector<NameHash> missing_;
};

} // namespace Engine
