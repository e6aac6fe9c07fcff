// What the states of a figure's animator report about its body.
#pragma once

#include "game/battle/actors/walking/BodyState.h"

namespace Olvex::Game {

// While one state fades into another, both report: the body is busy if either says so, and ready only if both do.
class BodyReports {
public:
    const BodyState& body() const { return body_; } // of the last frame in which a state has reported

    void Add(const BodyState& state); // only the first three reports of a frame count
    void EndFrame();

private:
    BodyState body_;
    BodyState reported_; // in this frame
    int count_ = 0;
};

} // namespace Olvex::Game
