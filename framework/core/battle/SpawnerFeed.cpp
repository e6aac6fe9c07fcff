/*
 * Gives a spawner the place and the template of its next object. RandomSpawnerFeed takes the place
 * from GetNextLocation, then draws a template by weight, using lists that are built when it is
 * enabled.
 */
#include "framework/core/battle/SpawnerFeed.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"

namespace Olvex::Framework {

using Engine::Random;
using Engine::Vector3;

void SpawnerFeed::Enabled() {
    StaticBehaviour::Enabled();
    // Makes a cycle begin at index 0, as -1 + 1 is 0.
    lastSpawnLocationIndex_ = -1;
}

Vector3 SpawnerFeed::centerOfLocations() const {
    // Also avoids a division by zero below.
    if (locations.empty()) return place().position();
    Vector3 sum;
    for (const auto& location : locations) sum += location->place().position();
    return sum / static_cast<float>(locations.size());
}

SpawnData SpawnerFeed::GetNextLocation() {
    const Engine::Place* place = &this->place();
    if (!locations.empty()) {
        const int count = static_cast<int>(locations.size());
        // The remainder wraps the cycle: with 3 locations, 2 is followed by 0. It also brings back
        // an index that is too high because the list has shrunk: 4 gives 5 % 3 = 2.
        lastSpawnLocationIndex_ = cycleLocations ? (lastSpawnLocationIndex_ + 1) % count : Random::Range(0, count);
        place = &locations[static_cast<size_t>(lastSpawnLocationIndex_)]->place();
    }
    SpawnData next;
    next.rotation = place->rotation();
    next.position = place->position();
    if (spawnRadius > 0) next.position += place->right() * Random::Range(0.0f, spawnRadius);
    return next;
}

void RandomSpawnerFeed::Enabled() {
    SpawnerFeed::Enabled();
    RecalculateWeights();
}

void RandomSpawnerFeed::RecalculateWeights() {
    weights_.clear();
    totalWeight_ = 0;
    for (const SpawnObject& each : objects) {
        if (each.weight < 0) {
            throw Engine::OutOfRange("weights: element weight must be greater than or equal to zero");
        }
        weights_.push_back(each.weight);
        totalWeight_ += each.weight;
    }
}

SpawnData RandomSpawnerFeed::GetNext() {
    SpawnData next = GetNextLocation();
    // The result is an index into weights_, so that list must match `objects` in order and length.
    const int index = Utility::RandomByChance(weights_, totalWeight_);
    next.templateObject = objects.at(static_cast<size_t>(index)).templateObject;
    return next;
}

} // namespace Olvex::Framework
