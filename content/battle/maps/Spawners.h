// Where the units of each side appear. All maps have the same spawners, and leave the ways from them free.
#pragma once

#include "content/battle/maps/Covers.h"

namespace Olvex::Content {

// Adds a child "Spawners" to one side's half of the field.
Engine::Object& AddSpawners(Engine::Object& half, const PlayersCovers& covers, bool playerSide);

} // namespace Olvex::Content
