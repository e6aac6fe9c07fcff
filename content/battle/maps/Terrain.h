// What is solid on a map: it holds feet, and stops bullets and walkers.
#pragma once

#include "content/models/scenery/Scenery.h"

namespace Olvex::Content {

// An object "Field" with the floor and the colliders of the scenery. Walkers find their way round all solids below it.
Engine::Object& BuildField(Game::BattleScene map);

// A prop of the map that is seen and solid.
void AddSolid(Engine::Object& parent, Game::BattleScene map, const PlacedProp& prop);

// One that burns when it is shot at, and then blows up.
void AddFuelBarrel(Engine::Object& parent, const Engine::Vector3& position);

} // namespace Olvex::Content
