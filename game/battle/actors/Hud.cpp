/*
 * Falls back to one shared inert HUD, so callers need no null check.
 */
#include "game/battle/actors/Hud.h"

namespace Olvex::Game {

Hud& Hud::Get() {
    static struct : Hud {
    } absent;
    return current ? *current : absent;
}

} // namespace Olvex::Game
