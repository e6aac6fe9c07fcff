// Where the units of a side come in. The ways are the same on all maps: their scenery leaves them free.
#pragma once

#include "content/battle/maps/Covers.h"

namespace Olvex::Content {

// A child "Spawners" of a side's half of the field.
Engine::Object& AddSpawners(Engine::Object& half, const PlayersCovers& covers, bool playerSide);

} // namespace Olvex::Content
