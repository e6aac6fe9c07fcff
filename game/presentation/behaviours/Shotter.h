// Photographs a battle.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// While the battle runs, the ScreenShot of its object takes one picture after the other.
class Shotter : public Engine::Component {
public:
    float interval = 0.5f; // seconds

    void Started() override { watch_.Begin(interval); }
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
};

} // namespace Olvex::Game
