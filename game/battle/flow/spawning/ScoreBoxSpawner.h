// Spawns the drones that bring a side its score boxes.
#pragma once

#include <deque>

#include "framework/core/battle/Spawner.h"
#include "framework/core/battle/SpawnerFeed.h"
#include "game/battle/actors/props/Bonus.h"

namespace Olvex::Game {

// The queue of boxes. The drones start at the feed's own position.
class ScoreBoxSpawnerFeed : public Framework::SpawnerFeed {
public:
    struct BonusFeed {
        uint16_t droneId = 0;
        uint16_t boxId = 0;
        Bonus bonus;
    };

    // The templates of the drones. The feed's tag says which one it sends.
    Engine::Ref<Engine::Object> playerPrefab;
    Engine::Ref<Engine::Object> opponentPrefab;

    void Add(const BonusFeed& box) { queue_.push_back(box); }

    Framework::SpawnData GetNext() override; // its user data is the BonusFeed

private:
    std::deque<BonusFeed> queue_;
};

// The tag of its object is that of its side.
class ScoreBoxSpawner : public Framework::Spawner {
public:
    void Spawn(const Bonus& bonus, uint16_t droneId, uint16_t boxId); // in its turn; a host tells the guest

protected:
    void InitializeSpawnedObject(Engine::Object& spawned, const Framework::SpawnData& data) override;
};

} // namespace Olvex::Game
