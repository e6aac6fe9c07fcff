/*
 * Queues score boxes and turns each into a drone. Spawn puts the box into the feed, GetNext later
 * hands it out as user data, and InitializeSpawnedObject copies the bonus and box id from there to
 * the drone.
 */
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"

#include "game/battle/actors/Sides.h"
#include "game/battle/ai/flyers/ScoreBoxDrone.h"
#include "game/battle/flow/BattleManager.h"
#include "game/net/Relay.h"

namespace Olvex::Game {

using Framework::SpawnData;

SpawnData ScoreBoxSpawnerFeed::GetNext() {
    if (queue_.empty()) return {};
    const BonusFeed box = queue_.front();
    queue_.pop_front();
    // The tag is read when the drone is due, not when the box was queued, so a change of sides in
    // between counts.
    return {.templateObject = IsTaggedPlayer(object()) ? playerPrefab : opponentPrefab,
            .position = place().position(),
            .rotation = Engine::Quaternion::Identity,
            .userData = box,
            .controllerId = box.droneId};
}

void ScoreBoxSpawner::Spawn(const Bonus& bonus, uint16_t droneId, uint16_t boxId) {
    // The cast throws for a feed of another type, before the count has changed.
    dynamic_cast<ScoreBoxSpawnerFeed&>(*feed).Add({droneId, boxId, bonus});
    ++spawnCount;
    if (BattleManager::isMultiplayer() && BattleManager::isServer() && Relay::current) {
        Relay::current->ScoreBoxSpawned(spawnerId, droneId, boxId, static_cast<uint8_t>(bonus.type), bonus.value);
    }
}

void ScoreBoxSpawner::InitializeSpawnedObject(Engine::Object& spawned, const SpawnData& data) {
    Spawner::InitializeSpawnedObject(spawned, data);
    const auto box = std::any_cast<ScoreBoxSpawnerFeed::BonusFeed>(data.userData);
    auto& drone = spawned.Need<ScoreBoxDrone>();
    drone.setBonus(box.bonus);
    drone.setBoxId(box.boxId);
}

} // namespace Olvex::Game
