// Spawns objects one after another.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class SpawnerFeed;
struct SpawnData;

// Takes its templates from a feed. Limits how many it spawns in all and how many are alive at once. Uses the pools that
// have its object's tag. Starts counting anew whenever it is enabled.
class Spawner : public DynamicBehaviour {
public:
    Engine::Ref<SpawnerFeed> feed;
    float interval = 1; // seconds between attempts
    int maxAlive = 2;
    int spawnCount = 1;           // how many objects to spawn in all
    bool onlySpawnHidden = false; // only at points that the main camera doesn't see
    bool deadInterval = false;    // a death restarts the interval
    uint16_t spawnerId = 0;       // replaced by a free one if it is taken

    Engine::Event<Spawner&> complete; // all have been spawned
    Engine::Event<Spawner&> allDead;

    bool Spawn(); // without waiting for the interval; false if it can't
    void Reset(); // starts counting anew
    void KillAllAlives();
    void NotifySpawnedObjectIsDead(Engine::Object& object); // called by the object's controller

    const std::vector<Engine::Ref<Engine::Object>>& aliveObjects() const { return aliveObjects_; }
    const std::vector<Engine::Ref<Engine::Object>>& deadObjects() const { return deadObjects_; }
    int spawnCounter() const { return spawnCounter_; }
    bool isAllSpawned() const { return spawnCounter_ >= spawnCount; }

    // These search all existing spawners.
    static Spawner* GetSpawner(uint16_t spawnerId); // or none
    static std::vector<Spawner*> AllSpawners();

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    virtual bool canSpawn() const { return true; }
    virtual void InitializeSpawnedObject(Engine::Object& /*spawned*/, const SpawnData&) {}
    virtual void OnComplete();
    virtual void OnAllDead();
    virtual void SpawnedObjectIsDead(Engine::Object&) {}

private:
    void Register();
    bool SpawnNext();
    void Spawn(const SpawnData& next);

    TimeWatch spawnWatch_;
    int spawnCounter_ = 0;
    int deadCounter_ = 0;
    std::vector<Engine::Ref<Engine::Object>> aliveObjects_;
    std::vector<Engine::Ref<Engine::Object>> deadObjects_;
};

} // namespace Olvex::Framework
