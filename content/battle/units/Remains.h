// What is left of a destroyed machine: fire, smoke and a wreck. They do no damage and block nobody's way.
#pragma once

#include "engine/objects/Object.h"
#include "game/state/UnitNames.h"

namespace Olvex::Game {
class Wreck;
}

namespace Olvex::Content::Remains {

float SizeOf(Game::UnitNames id); // the scale of its fire and smoke; about 1 for a car

// Templates that are made at the first call. They are used too rarely for a pool, and destroy themselves.
Engine::Object& BlastOf(Game::UnitNames id);
Engine::Object& TrailOf(Game::UnitNames id); // for a flying machine that is falling

// When the machine explodes, leaves a wreck on the ground below it that burns for a while and sinks.
void LeaveWreck(Game::Wreck& end, Game::UnitNames id);

} // namespace Olvex::Content::Remains
