// Takes screenshots of a battle.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Takes a screenshot at each interval while a battle runs. Needs a ScreenShot on the same object.
class Shotter : public Engine::Component {
public:
    float interval = 0.5f; // seconds

    void Started() override { watch_.Begin(interval); }
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
};

} // namespace Olvex::Game
