// The dialog that tells a player at the start that his account is banned.
#pragma once

#include "game/widgets/FadePage.h"

namespace Zub::Service {
enum class PlayerState : uint8_t;
}

namespace Olvex::Game {

class InitializeGame;
class TimerText;

// Whatever the player answers, the game quits.
class BanDialog : public FadeDialog {
public:
    Engine::Ref<InitializeGame> init;
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Label> message2; // the reason for the ban, or what the player can do

    // `elapsedTime`: seconds until the ban ends, or 0.
    void ShowDialog(Zub::Service::PlayerState playerState, float elapsedTime);

private:
    void OnAnswered(Framework::DialogResult);
};

} // namespace Olvex::Game
