// The page of a paused battle.
#pragma once

#include "framework/ui/pages/MenuPage.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

class TimerText;

// If the player stays on this page for too long, the battle is forfeited. Only an invasion waits for ever. Belongs in a
// GamePauseMenu.
class PausePage : public Framework::MenuPage {
public:
    float forfeitTime = 15; // seconds of real time
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Object> invasionInfo;
    Engine::Ref<Engine::Label> forfeitText;

    void Forfeit() { isForfeitAsked_ = true; } // takes effect in the next frame

    void Enabled() override;
    void FrameStep() override;

private:
    void GiveUp();

    double starTime_ = 0; // the real time at which the page was opened
    bool isForfeitAsked_ = false;
};

} // namespace Olvex::Game
