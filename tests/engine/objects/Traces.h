// Components that record their steps.
#pragma once

#include <functional>
#include <string>

#include "engine/objects/World.h"

// Collects in one text, shared by all files that include this header, what components go through:
// id, letter of the step and a space, as in "mC ". Tests compare the text and empty it with
// TakeTrace, so whatever isn't taken shows up in the next comparison.
inline std::string trace;

inline std::string TakeTrace() { return std::exchange(trace, ""); }

class Tracing : public Engine::Component {
public:
    std::string id;

    void Created() override { Say("C"); }
    void Enabled() override { Say("E"); }
    void Started() override { Say("S"); }
    void FrameStep() override { Say("f"); }
    void LateStep() override { Say("l"); }
    void Disabled() override { Say("D"); }
    void Destroyed() override { Say("X"); }

protected:
    void Say(const char* what) { trace += id + what + " "; }
};

// Runs the test's code once, in one of its steps.
class Acting : public Tracing {
public:
    void Set(const char* step, std::function<void()> act) {
        step_ = step;
        act_ = std::move(act);
    }

    void Created() override { Reach("C"); }
    void Enabled() override { Reach("E"); }
    void Started() override { Reach("S"); }
    void PhysicsStep() override { Reach("p"); }
    void FrameStep() override { Reach("f"); }
    void LateStep() override { Reach("l"); }
    void FrameDrawn() override { Reach("d"); }
    void PauseChanged(bool) override { Reach("P"); }
    void Disabled() override { Reach("D"); }
    void Destroyed() override { Reach("X"); }

private:
    void Reach(const char* step) {
        Say(step);
        // The action is taken out before it runs, so it can't start again if it leads back to this
        // step, and it stays alive even if it destroys this component.
        if (step_ == step) std::exchange(act_, [] {})();
    }

    std::string step_;
    std::function<void()> act_ = [] {};
};

inline void RunFrames(int count, double seconds = 0.1) {
    for (int i = 0; i < count; ++i) Engine::World::Current().RunFrame(seconds);
}
