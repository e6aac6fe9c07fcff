// Shows the hits that the player's own commander takes.
#pragma once

#include "game/hud/health/DamageHud.h"

namespace Olvex::Game {

class PlayerController;

class DamageDirectionHUD : public UI::DamageHud {
protected:
    void HookEvents() override;
    float shakeIntensity() const override; // weaker while he aims

private:
    void OnPlayerHit(PlayerController& commander);
    void OnBattleEnded(); // clears the effects, so that they don't cover the fallen commander
};

} // namespace Olvex::Game
