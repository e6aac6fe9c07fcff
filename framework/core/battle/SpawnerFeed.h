// Where spawners take their objects from.
#pragma once

#include <any>
#include <string>
#include <vector>

#include "engine/math/Quaternion.h"
#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

struct SpawnData {
    Engine::Ref<Engine::Object> templateObject;
    Engine::Vector3 position;
    Engine::Quaternion rotation;
    std::any userData; // for the spawner that knows its feed
    uint16_t controllerId = 0;
};

// Says what comes next, and where.
class SpawnerFeed : public StaticBehaviour {
public:
    std::vector<Engine::Ref<Engine::Object>> locations; // none: its own object
    bool cycleLocations = false;                        // in turn, else at random
    float spawnRadius = 0;                              // how far to the right of a location an object may appear

    virtual SpawnData GetNext() = 0;

    int lastSpawnLocationIndex() const { return lastSpawnLocationIndex_; } // -1: none yet
    void setLastSpawnLocationIndex(int index) { lastSpawnLocationIndex_ = index; }
    Engine::Vector3 centerOfLocations() const;

    void Enabled() override;

protected:
    virtual SpawnData GetNextLocation(); // with nothing to spawn there

private:
    int lastSpawnLocationIndex_ = -1;
};

struct SpawnObject {
    std::string name; // for the designer
    Engine::Ref<Engine::Object> templateObject;
    float weight = 1; // how often it is drawn
};

class RandomSpawnerFeed : public SpawnerFeed {
public:
    std::vector<SpawnObject> objects;

    SpawnData GetNext() override;
    void RecalculateWeights(); // needed when the objects have changed while it runs

    void Enabled() override;

private:
    std::vector<float> weights_;
    float totalWeight_ = 0;
};

} // namespace Olvex::Framework
