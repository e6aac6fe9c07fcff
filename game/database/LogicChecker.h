// Ends the player's VIP time and power bands when their time is up.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Looks once a second, in every scene. It leaves the start-up 100 seconds to load the player.
class LogicChecker : public Engine::Component {
public:
    static void Disable(float seconds); // the next look is in so many seconds

    void Created() override;
    void FrameStep() override;

private:
    static inline Engine::Ref<LogicChecker> instance_; // the latest one

    Framework::TimeWatch watch_;
};

} // namespace Olvex::Game
