// Brings objects into the game over time.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class SpawnerFeed;
struct SpawnData;

// Takes from its feed one object after the other, up to a number in all and a number alive at once. The pools of its
// own tag serve it. Switched on again it counts from 0.
class Spawner : public DynamicBehaviour {
public:
    Engine::Ref<SpawnerFeed> feed;
    float interval = 1; // seconds between attempts
    int maxAlive = 2;
    int spawnCount = 1;           // in all
    bool onlySpawnHidden = false; // not where the main camera looks
    bool deadInterval = false;    // a death makes it wait anew
    uint16_t spawnerId = 0;       // another one when it is taken

    Engine::Event<Spawner&> complete; // all are spawned
    Engine::Event<Spawner&> allDead;

    bool Spawn(); // at once; false when it can't
    void Reset(); // counts from 0
    void KillAllAlives();
    void NotifySpawnedObjectIsDead(Engine::Object& object); // by its controller

    const std::vector<Engine::Ref<Engine::Object>>& aliveObjects() const { return aliveObjects_; }
    const std::vector<Engine::Ref<Engine::Object>>& deadObjects() const { return deadObjects_; }
    int spawnCounter() const { return spawnCounter_; }
    bool isAllSpawned() const { return spawnCounter_ >= spawnCount; }

    // Of all that there are, on whatever object.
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
