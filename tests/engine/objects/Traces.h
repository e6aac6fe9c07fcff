// Components that write down what happens to them.
#pragma once

#include <string>

#include "engine/objects/World.h"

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

inline void RunFrames(int count, double seconds = 0.1) {
    for (int i = 0; i < count; ++i) Engine::World::Current().RunFrame(seconds);
}
