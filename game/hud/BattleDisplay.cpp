#include "game/hud/BattleDisplay.h"

#include "game/hud/controls/MainPlayerInput.h"
#include "game/hud/controls/TargetPicker.h"

namespace Olvex::Game {

void BattleDisplay::Created() { current = this; }

// ---- The player's aim ----

Actor* BattleDisplay::selectedEnemy() const { return TargetPicker::selectedEnemy(); }

Engine::Vector3 BattleDisplay::target() const { return TargetPicker::target(); }

float BattleDisplay::lockPercent() const {
    return MainPlayerInput::instance() ? MainPlayerInput::instance()->lockPercent() : 1;
}

// ---- Buddies ----

// ---- The intro's captions ----

// ---- During the battle, and after ----

// ---- The banner of a mission's waves ----

} // namespace Olvex::Game
