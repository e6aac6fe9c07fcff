// Plays the warcards of the opponent in a ranked battle.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// From time to time the opponent plays a random card of his record, each kind once.
class OpponentWarcardPlayer : public Engine::Component {
public:
    void Reschedule(); // the next card comes after 20 to 49 seconds
    void Run();        // plays the next card a moment later

    void Created() override;
    void FrameStep() override;

private:
    Framework::TimeWatch nextCardWatch_; // begun with the battle
};

} // namespace Olvex::Game
