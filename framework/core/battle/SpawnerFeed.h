// Decides which objects a spawner creates, and where.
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
    std::any userData; // for spawners that know their feed's class
    uint16_t controllerId = 0;
};

// The base class: chooses the location. Derived classes choose the template.
class SpawnerFeed : public StaticBehaviour {
public:
    std::vector<Engine::Ref<Engine::Object>> locations; // if empty, the feed's own object is the location
    bool cycleLocations = false;                        // one after another; false: at random
    float spawnRadius = 0;                              // objects appear at most this far to the right of the location

    virtual SpawnData GetNext() = 0;

    int lastSpawnLocationIndex() const { return lastSpawnLocationIndex_; } // index in `locations`; -1: none yet
    void setLastSpawnLocationIndex(int index) { lastSpawnLocationIndex_ = index; }
    Engine::Vector3 centerOfLocations() const;

    void Enabled() override;

protected:
    virtual SpawnData GetNextLocation(); // a location without a template

private:
    int lastSpawnLocationIndex_ = -1;
};

struct SpawnObject {
    std::string name; // only tells the designer what it is
    Engine::Ref<Engine::Object> templateObject;
    float weight = 1; // its chance, relative to the others' weights
};

class RandomSpawnerFeed : public SpawnerFeed {
public:
    std::vector<SpawnObject> objects;

    SpawnData GetNext() override;
    void RecalculateWeights(); // call this after changing `objects` at run time

    void Enabled() override;

private:
    std::vector<float> weights_;
    float totalWeight_ = 0;
};

} // namespace Olvex::Framework
