// What is seen of a machine's end. None of it hurts anybody or is in anybody's way.
#pragma once

#include "engine/objects/Object.h"
#include "game/state/UnitNames.h"

namespace Olvex::Game {
class Wreck;
}

namespace Olvex::Content::Remains {

float SizeOf(Game::UnitNames id); // of its fire and smoke; about 1 for a car

// Templates, made when they are first asked for. They are too seldom needed for a pool, and end by themselves.
Engine::Object& BlastOf(Game::UnitNames id);
Engine::Object& TrailOf(Game::UnitNames id); // of a flyer that falls

// When the machine bursts, its wreck lies on the ground below it, burns for a while, and sinks.
void LeaveWreck(Game::Wreck& end, Game::UnitNames id);

} // namespace Olvex::Content::Remains
