// The states of a controller while one animator plays them.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"

namespace Engine {

// Divides each step where states change, so that the result doesn't depend on the length of frames. It makes no calls
// itself, but lists those that the animator has to make.
class StateMachine {
public:
    struct Call {
        enum Kind : uint8_t { Enter, Frame, Leave, Event };

        Kind kind;
        float time = 0;  // of the state, as a share of its length
        size_t hook = 0; // its index in the controller
        Clip::Due event = {};
    };

    // A state that is being played.
    struct Play {
        const AnimatorState* state = nullptr;
        double time = 0;       // as a share of the state's length
        bool reported = false; // whether its hooks were called in this step

        double share() const { return state->loops ? time - std::floor(time) : std::min(time, 1.0); }
    };

    // The rest of a state that was fading out when another transition began.
    struct Trace {
        const AnimatorState* state;
        double share; // position in the state or its loop, 0..1
        float weight;
    };

    struct Layer {
        const AnimatorLayer* data = nullptr;
        float weight = 1;
        Play now = {};
        Play next = {}; // during a transition the state that fades in
        double fadeTime = 0;
        double fadeLength = 0;
        std::vector<Trace> traces = {};

        float coming() const { return next.state ? static_cast<float>(fadeTime / fadeLength) : 0; } // weight of `next`
        // Visits each visible state, with its position, 0..1, and its weight. The weights add up to 1.
        template <class Visit>
        void ForEachShown(Visit&& visit) const;
    };

    // Takes over from another machine the parameters and states that both controllers have.
    explicit StateMachine(const AnimatorController& controller, const StateMachine* before = nullptr);
    void Restart();

    void Advance(double seconds);
    void CrossFade(size_t layer, const AnimatorState& state, double seconds, double start);

    std::vector<double> values; // of the parameters; booleans and triggers are 0 or 1
    std::vector<Layer> layers;
    std::vector<Call> calls;

private:
    struct Departure {
        const AnimatorTransition* transition = nullptr;
        double seconds = 0; // until the transition begins
        double time = 0;    // of the old state at that moment
    };

    void Reset();
    void GoOn(const StateMachine& before);
    void Begin();
    void Advance(Layer& layer, double seconds);
    Departure FindDeparture(const Layer& layer, double seconds) const;
    bool Holds(const AnimatorTransition& transition, const Layer& layer) const;
    void Spend(const AnimatorTransition& transition, const Layer& layer);
    void ForgetSpent();
    double Rate(const AnimatorState& state) const; // shares of the state per second
    void Depart(Layer& layer, const AnimatorState& state, double seconds, double start);
    void Interrupt(Layer& layer);
    void Arrive(Layer& layer);
    void Enter(Play& play);
    void Move(Play& play, double time);
    void Report(Play& play);
    void CallHooks(const Play& play, Call::Kind kind);
    void DriveParameters();
    size_t NumberOf(const Layer& layer) const { return static_cast<size_t>(&layer - layers.data()); }

    const AnimatorController& controller_;
    std::vector<size_t> driven_;  // the parameters that states set
    std::vector<double> mixed_;   // what the current layer adds to each parameter
    std::vector<size_t> spentBy_; // for each trigger: the layer that has used it in this step, plus 1
    bool spent_ = false;          // whether any trigger was used
};

template <class Visit>
void StateMachine::Layer::ForEachShown(Visit&& visit) const {
    const float coming = this->coming();
    float rest = 1 - coming;
    for (const Trace& trace : traces) {
        visit(*trace.state, trace.share, trace.weight * (1 - coming));
        rest -= trace.weight * (1 - coming);
    }
    visit(*now.state, now.share(), rest);
    if (next.state) visit(*next.state, next.share(), coming);
}

} // namespace Engine
