// The dialog that asks a player on a new device for his saved game, and finds it by his e-mail address.
#pragma once

#include "game/menus/account/EmailDialog.h"

namespace Olvex::Game {

class TimerText;

// Closes with OK once the profile has the user id of that game.
class RestoreSaveDialog : public EmailDialog {
public:
    Engine::Ref<Framework::Dialog> infoDialog; // shows errors
    Engine::Ref<Engine::Object> delay;         // shown while restoring is blocked for some time
    Engine::Ref<TimerText> delayTimer;

    void HideDelay() { ShowDelay(false, 0); }

private:
    const std::string& refusalText() const override;
    Engine::Routine Verify(std::string address, std::string code) override;
    void ShowError(const std::string& text) override;
    void ShowDelay(bool on, float seconds);
};

} // namespace Olvex::Game
