#include "game/hud/BattleDisplay.h"

namespace Olvex::Game {

void BattleDisplay::Created() { current = this; }

// ---- The player's aim ----

// ---- Buddies ----

// ---- The intro's captions ----

// ---- During the battle, and after ----

// ---- The banner of a mission's waves ----

} // namespace Olvex::Game
