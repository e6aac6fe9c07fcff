// The colliders of a map: walkers stand on them and go around them, and they stop bullets.
#pragma once

#include "content/models/scenery/Scenery.h"

namespace Olvex::Content {

// Makes an object "Field" with the floor and the scenery's colliders. The navigation mesh is built from everything
// solid below it.
Engine::Object& BuildField(Game::BattleScene map);

// Adds a visible and solid prop of the map.
void AddSolid(Engine::Object& parent, Game::BattleScene map, const PlacedProp& prop);

// Adds a barrel that burns when it is shot at, and then explodes.
void AddFuelBarrel(Engine::Object& parent, const Engine::Vector3& position);

} // namespace Olvex::Content
