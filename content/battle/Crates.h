// The crates with bonuses (score boxes), their contents, and the drones that bring them.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Framework {
class CacheGroup;
}
namespace Olvex::Game {
class ScoreBoxSpawner;
}

namespace Olvex::Content::Crates {

void Register(); // registers the templates

// Called for each map while it is built.
void AddPools(Framework::CacheGroup& group);
void AddManagers(Engine::Object& object);
void AddFeed(Game::ScoreBoxSpawner& spawner); // gives the spawner the drones of both sides

} // namespace Olvex::Content::Crates
