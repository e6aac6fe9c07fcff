// What a paused battle shows.
#pragma once

#include "framework/ui/pages/MenuPage.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

class TimerText;

// Who stays on it too long has given up; only an invasion waits for ever. It belongs in a GamePauseMenu.
class PausePage : public Framework::MenuPage {
public:
    float forfeitTime = 15; // real seconds
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Object> invasionInfo;
    Engine::Ref<Engine::Label> forfeitText;

    void Forfeit() { isForfeitAsked_ = true; } // in the next frame

    void Enabled() override;
    void FrameStep() override;

private:
    void GiveUp();

    double starTime_ = 0; // real time at which it was opened
    bool isForfeitAsked_ = false;
};

} // namespace Olvex::Game
