// Shows the hits that the player's commander takes.
#pragma once

#include "game/hud/health/DamageHud.h"

namespace Olvex::Game {

class PlayerController;

class DamageDirectionHUD : public UI::DamageHud {
protected:
    void HookEvents() override;
    float shakeIntensity() const override; // less while he aims

private:
    void OnPlayerHit(PlayerController& commander);
};

} // namespace Olvex::Game
