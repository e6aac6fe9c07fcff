// Asks a player on a new device whether he has a saved game, and finds it by his e-mail address.
#pragma once

#include "game/menus/account/EmailDialog.h"

namespace Olvex::Game {

class TimerText;

// It closes with OK once the profile has taken the user id of that game.
class RestoreSaveDialog : public EmailDialog {
public:
    Engine::Ref<Framework::Dialog> infoDialog; // for what goes wrong
    Engine::Ref<Engine::Object> delay;         // shown while the game can't be restored again
    Engine::Ref<TimerText> delayTimer;

    void HideDelay() { ShowDelay(false, 0); }

private:
    const std::string& refusalText() const override;
    Engine::Routine Verify(std::string address, std::string code) override;
    void ShowError(const std::string& text) override;
    void ShowDelay(bool on, float seconds);
};

} // namespace Olvex::Game
