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
    void OnBattleEnded(); // no red veil and no arrow cover the fallen commander
};

} // namespace Olvex::Game
