// The score boxes: what they hold, the drones that bring them, and how they open.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Framework {
class CacheGroup;
}
namespace Olvex::Game {
class ScoreBoxSpawner;
}

namespace Olvex::Content::Crates {

void Register(); // the templates

// For a map.
void AddPools(Framework::CacheGroup& group);
void AddManagers(Engine::Object& object);
void AddFeed(Game::ScoreBoxSpawner& spawner); // with the drones of both sides

} // namespace Olvex::Content::Crates
