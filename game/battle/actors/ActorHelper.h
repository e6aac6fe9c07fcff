// Where on a figure a shooter aims.
#pragma once

#include "game/battle/actors/Actor.h"

namespace Olvex::Game::ActorHelper {

// The chest; the neck when `chance` (0 to 1) is low and the commander who fights this actor is smart. Below 0 the
// chance is drawn. None for an actor without aim points.
const Actor::ActorTarget* GetNeckButChest(const Actor& actor, float chance = -1);

} // namespace Olvex::Game::ActorHelper
