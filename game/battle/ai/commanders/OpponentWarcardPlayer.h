// Plays the warcards of the opponent in a ranked battle.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Now and then it plays any card of his record, each kind once.
class OpponentWarcardPlayer : public Engine::Component {
public:
    void Reschedule(); // the next card comes in 20 to 49 seconds
    void Run();        // it comes at once

    void Created() override;
    void FrameStep() override;

private:
    Framework::TimeWatch nextCardWatch_; // begun with the battle
};

} // namespace Olvex::Game
