// Ends the player's VIP time and power bands when their time is up.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Checks once a second, in every scene. The first check is 100 seconds after the start, so that the player can be
// loaded.
class LogicChecker : public Engine::Component {
public:
    static void Disable(float seconds); // no check for so many seconds

    void Created() override;
    void FrameStep() override;

private:
    static inline Engine::Ref<LogicChecker> instance_; // the latest one

    Framework::TimeWatch watch_;
};

} // namespace Olvex::Game
