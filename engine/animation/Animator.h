// Plays the states of a controller on its object.
#pragma once

#include <memory>
#include <string>

#include "engine/animation/Animated.h"
#include "engine/animation/NameHash.h"

namespace Engine {

class AnimatorController;
class StateMachine;

// A state as it is being played.
struct PlayedState {
    NameHash hash = 0; // of the full path, as "Body.Reload"; 0 for none
    float time = 0;    // the share of its length played so far: 1.5 in the middle of its second loop
};

// Parameters and states go by name or hash; what the controller doesn't have reads as 0 and is logged once. Hooks and
// clip events are called in the frame's animation stage, or at the end of Advance. An object that is switched off and
// on again begins afresh; switching off the animator alone only holds it.
class Animator final : public Animated {
public:
    float speed = 1; // at 0 and below all stands still: no state changes, whatever the parameters say

    // Another controller at run time goes on with the parameters and states that both have.
    const Ref<AnimatorController>& controller() const { return controller_; }
    void setController(const Ref<AnimatorController>& controller);

    bool boolean(NameHash parameter) const { return Read(parameter) != 0; }
    int integer(NameHash parameter) const;
    float number(NameHash parameter) const { return static_cast<float>(Read(parameter)); }
    void setBoolean(NameHash parameter, bool value) { Write(parameter, value); }
    void setInteger(NameHash parameter, int value) { Write(parameter, value); }
    void setNumber(NameHash parameter, float value) { Write(parameter, value); }
    // Towards the value: within the damping time it covers two thirds of the way.
    void Approach(NameHash parameter, float value, float dampingTime, float frameTime);
    void Trigger(NameHash parameter) { Write(parameter, 1); } // stays set until a transition uses it
    void ResetTrigger(NameHash parameter) { Write(parameter, 0); }
    bool driven(NameHash parameter) const; // set by states, from curves

    // A layer that isn't there has no name, state or weight.
    int layers() const;
    std::string layerName(int layer) const;
    float layerWeight(int layer) const;
    void setLayerWeight(int layer, float weight);
    PlayedState state(int layer = 0) const;
    PlayedState nextState(int layer = 0) const; // while one state goes over into another, else none

    // Goes over into a state, whatever the transitions say: `fade` and `start` are shares of its length. Without a
    // layer it is the first one that has the state.
    void CrossFade(NameHash state, float fade = 0, int layer = -1, float start = 0);

    // Plays so many seconds at once, also when it is switched off.
    void Advance(float seconds);

    void ShowPose() override;

private:
    struct Run;

    void NextFrame(float seconds) override { Advance(seconds); }
    Run* run() const; // none without a controller
    void Begin(const StateMachine* before) const;
    double Read(NameHash parameter) const;
    void Write(NameHash parameter, double value);
    void Deliver();

    Ref<AnimatorController> controller_;
    mutable Transient<std::shared_ptr<Run>> run_;
};

} // namespace Engine
