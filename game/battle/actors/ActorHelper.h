// Where on a figure a shooter aims.
#pragma once

#include "game/battle/actors/Actor.h"

namespace Olvex::Game::ActorHelper {

// Picks the chest, or the neck if `chance` (0 to 1) is low and the commander who fights this actor is smart. For the
// opposing commander it is always the chest. A chance below 0 is replaced by a random one. None for an actor without
// aim points.
const Actor::ActorTarget* GetNeckButChest(const Actor& actor, float chance = -1);

} // namespace Olvex::Game::ActorHelper
