// Whether a figure gets on with its way to a cover.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class WayProgress {
public:
    void Begin(const Engine::Vector3& position); // it has got another cover to go to
    void End();
    void SetOff() { nearWatch_.End(); } // it starts running, perhaps to the same cover once more

    bool IsStuck(const Engine::Vector3& position); // true once for every two seconds without progress

    // Whether it has been near its cover for long: if two figures head for one cover, the second never arrives.
    bool IsKeptOut(bool isNear);

private:
    Engine::Vector3 last_; // where it last made progress
    Framework::TimeWatch stuckWatch_;
    Framework::TimeWatch nearWatch_; // since it came near its cover
};

} // namespace Olvex::Game
