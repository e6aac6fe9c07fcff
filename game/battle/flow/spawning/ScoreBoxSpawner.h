// Where the drones come from that bring a side its score boxes.
#pragma once

#include "framework/core/battle/Spawner.h"

namespace Olvex::Game {

// It carries the tag of its side.
class ScoreBoxSpawner : public Framework::Spawner {};

} // namespace Olvex::Game
