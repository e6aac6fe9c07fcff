/*
 * Copies the league's shared rules by `name` at creation, and throws if there are none.
 */
#include "game/database/leagues/League.h"

namespace Olvex::Game {

void League::Created() {
    Entity::Created();
    const auto* desc = Zub::Service::LeagueDesc::GetDesc(name);
    if (!desc) throw Engine::OutOfRange("there are no rules for this league");
    desc_ = *desc;
}

} // namespace Olvex::Game
