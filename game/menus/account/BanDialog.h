// Tells a player at the start that his account can't be used.
#pragma once

#include "game/widgets/FadePage.h"

namespace Zub::Service {
enum class PlayerState : uint8_t;
}

namespace Olvex::Game {

class InitializeGame;
class TimerText;

// Whatever he answers, the game ends.
class BanDialog : public FadeDialog {
public:
    Engine::Ref<InitializeGame> init;
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Label> message2; // the reason, or what he can do

    void ShowDialog(Zub::Service::PlayerState playerState, float elapsedTime); // seconds until the ban ends, or 0

private:
    void OnAnswered(Framework::DialogResult);
};

} // namespace Olvex::Game
