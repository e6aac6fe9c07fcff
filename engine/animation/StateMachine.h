// A controller at work for one animator.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"

namespace Engine {

// Parts each step where states change, so that frames of any length have the same course. It calls nobody: it lists
// what the animator has to call.
class StateMachine {
public:
    struct Call {
        enum Kind : uint8_t { Enter, Frame, Leave, Event };

        Kind kind;
        float time = 0;  // of the state
        size_t hook = 0; // by its number in the controller
        Clip::Due event = {};
    };

    // A state that is being played.
    struct Play {
        const AnimatorState* state = nullptr;
        double time = 0;       // share of the state
        bool reported = false; // since the last step

        double share() const { return state->loops ? time - std::floor(time) : std::min(time, 1.0); }
    };

    // What still shows of a state that was on its way out when the next change came.
    struct Trace {
        const AnimatorState* state;
        double share; // of the state, or of its loop
        float weight;
    };

    struct Layer {
        const AnimatorLayer* data = nullptr;
        float weight = 1;
        Play now = {};
        Play next = {}; // while one state goes over into another
        double fadeTime = 0;
        double fadeLength = 0;
        std::vector<Trace> traces = {};

        float coming() const { return next.state ? static_cast<float>(fadeTime / fadeLength) : 0; } // weight of `next`
        // Visits each state that shows, with the share of it that has played and its weight; the weights add up to 1.
        template <class Visit>
        void ForEachShown(Visit&& visit) const;
    };

    // Goes on where another one is, as far as both controllers have the same parameters and states.
    explicit StateMachine(const AnimatorController& controller, const StateMachine* before = nullptr);
    void Restart();

    void Advance(double seconds);
    void CrossFade(size_t layer, const AnimatorState& state, double seconds, double start);

    std::vector<double> values; // of the parameters; switches and triggers are 0 or 1
    std::vector<Layer> layers;
    std::vector<Call> calls;

private:
    struct Departure {
        const AnimatorTransition* transition = nullptr;
        double seconds = 0; // until then
        double time = 0;    // of the state, then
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
    std::vector<double> mixed_;   // what the layer at hand adds to each parameter
    std::vector<size_t> spentBy_; // for each trigger the layer that has used it up in this step, from 1
    bool spent_ = false;          // some trigger is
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
