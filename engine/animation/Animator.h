// Plays the states of an AnimatorController on its object.
#pragma once

#include <memory>
#include <string>

#include "engine/animation/Animated.h"
#include "engine/animation/NameHash.h"

namespace Engine {

class AnimatorController;
class StateMachine;

// A state that is being played, and how far.
struct PlayedState {
    NameHash hash = 0; // of the full path, as "Body.Reload"; 0 for none
    float time = 0;    // how much of its length has played: 1.5 in the middle of its second loop
};

// Parameters and states are given by name or hash. Parameters that the controller lacks read as 0 and are logged once.
// Hooks and clip events are called in the frame's animation stage, or at the end of Advance. When the object is
// deactivated and activated again, the animator starts from the beginning; disabling only the animator pauses it.
class Animator final : public Animated {
public:
    float speed = 1; // at 0 or below everything stands still: no state changes, whatever the parameters say

    // A new controller takes over the parameters' values and the states that the old one has too.
    const Ref<AnimatorController>& controller() const { return controller_; }
    void setController(const Ref<AnimatorController>& controller);

    bool boolean(NameHash parameter) const { return Read(parameter) != 0; }
    int integer(NameHash parameter) const;
    float number(NameHash parameter) const { return static_cast<float>(Read(parameter)); }
    void setBoolean(NameHash parameter, bool value) { Write(parameter, value); }
    void setInteger(NameHash parameter, int value) { Write(parameter, value); }
    void setNumber(NameHash parameter, float value) { Write(parameter, value); }
    // Moves the value towards the target: within the damping time it covers two thirds of the way.
    void Approach(NameHash parameter, float value, float dampingTime, float frameTime);
    void Trigger(NameHash parameter) { Write(parameter, 1); } // stays set until a transition uses it
    void ResetTrigger(NameHash parameter) { Write(parameter, 0); }
    bool driven(NameHash parameter) const; // whether states set it through curves

    // For a layer that doesn't exist, name, state and weight are empty.
    int layers() const;
    std::string layerName(int layer) const;
    float layerWeight(int layer) const;
    void setLayerWeight(int layer, float weight);
    PlayedState state(int layer = 0) const;
    PlayedState nextState(int layer = 0) const; // during a transition the state that fades in, else none

    // Begins a transition into a state, whatever the controller's transitions say. `fade` and `start` are shares of the
    // state's length. Without a layer, the first one that has the state is meant.
    void CrossFade(NameHash state, float fade = 0, int layer = -1, float start = 0);

    // Plays this many seconds at once, even while the animator is disabled.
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
