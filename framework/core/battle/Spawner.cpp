/*
 * Puts objects into the scene at intervals and keeps count of spawns and deaths. FrameStep and the
 * public Spawn both go through SpawnNext, which asks the feed for a template and a place and hands
 * them to the private Spawn. That one takes the object from the pool and links its controllers to
 * this spawner, so that a death can come back through NotifySpawnedObjectIsDead. All spawners
 * share one table, from Created to Destroyed.
 */
#include "framework/core/battle/Spawner.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/Controller.h"
#include "framework/core/battle/SpawnerFeed.h"
#include "framework/core/pool/CacheManager.h"

namespace Olvex::Framework {

using Engine::Object;

namespace {

std::map<uint16_t, Engine::Ref<Spawner>> spawners; // by id
// A spawner whose id is taken tries ids from here on until one is free; after 65535 the counter
// goes on at 0.
uint16_t nextFreeId = 60535;

} // namespace

// ---- The table of all spawners ----

void Spawner::Register() {
    while (!spawners.try_emplace(spawnerId, this).second) spawnerId = nextFreeId++;
}

Spawner* Spawner::GetSpawner(uint16_t spawnerId) {
    const auto found = spawners.find(spawnerId);
    return found == spawners.end() ? nullptr : found->second.get();
}

std::vector<Spawner*> Spawner::AllSpawners() {
    std::vector<Spawner*> all;
    for (const auto& [id, spawner] : spawners) all.push_back(spawner.get());
    return all;
}

void Spawner::Created() {
    DynamicBehaviour::Created();
    Register();
}

void Spawner::Destroyed() {
    // Searches by value, since spawnerId is public and may no longer be the key.
    std::erase_if(spawners, [this](const auto& entry) { return entry.second == this; });
    Reset(); // clears the lists, so that objects destroyed later don't count as deaths
    DynamicBehaviour::Destroyed();
}

// ---- Spawning ----

void Spawner::Enabled() {
    DynamicBehaviour::Enabled();
    Reset();
}

void Spawner::Reset() {
    aliveObjects_.clear();
    deadObjects_.clear();
    spawnCounter_ = 0;
    deadCounter_ = 0;
}

void Spawner::FrameStep() {
    if (isAllSpawned() || !spawnWatch_.isOver()) return;
    // The next wait is shorter by as much as this frame came late, so that the pace doesn't depend on the frame rate.
    const float late = Engine::Time::now() - spawnWatch_.overTime();
    // With an interval of 1 and a frame that comes 0.01 late, the next wait is 0.99. A delay of a
    // whole frame or more isn't made up for.
    const bool waited = spawnWatch_.isEnabled() && late < Engine::Time::frameTime();
    spawnWatch_.Begin(waited ? interval - late : interval);
    // The wait has already begun, so if the limit refuses, the next attempt comes an interval
    // later.
    if (static_cast<int>(aliveObjects_.size()) < maxAlive) SpawnNext();
}

bool Spawner::Spawn() {
    if (!SpawnNext()) return false;
    spawnWatch_.Begin(interval);
    return true;
}

bool Spawner::SpawnNext() {
    if (!canSpawn() || !feed) return false;
    const SpawnData next = feed->GetNext();
    if (!next.templateObject) Engine::Log::Error("invalid object to spawn", this);
    // The feed has already moved on, so the next attempt may get another place.
    if (onlySpawnHidden && Utility::IsVisible(next.position)) return false;
    if (next.templateObject) Spawn(next);
    ++spawnCounter_;
    if (isAllSpawned()) OnComplete();
    return true;
}

void Spawner::Spawn(const SpawnData& next) {
    Object& spawned = *CacheManager::Spawn(next.templateObject.get(), next.position, next.rotation, object().tag());
    aliveObjects_.push_back(&spawned);
    std::erase(deadObjects_, &spawned); // an object from the pool may have died before
    for (Controller* controller : spawned.FindAll<Controller>()) {
        controller->setSpawner(this);
        controller->controllerId = next.controllerId;
    }
    InitializeSpawnedObject(spawned, next);
}

void Spawner::KillAllAlives() {
    const std::vector<Engine::Ref<Object>> all = aliveObjects_; // a copy, since each object leaves the list
    for (const Engine::Ref<Object>& each : all) CacheManager::DestroyCache(each.get());
}

void Spawner::NotifySpawnedObjectIsDead(Object& object) {
    // A second report of the same death doesn't count, nor does an object that was spawned before
    // the last Reset.
    if (!std::erase(aliveObjects_, &object)) return;
    if (std::ranges::find(deadObjects_, &object) == deadObjects_.end()) deadObjects_.push_back(&object);
    // Equality raises the event only as the count is reached: with a spawnCount of 3, at the third
    // death.
    if (++deadCounter_ == spawnCount) OnAllDead();
    if (deadInterval) spawnWatch_.Begin(interval);
    SpawnedObjectIsDead(object);
}

void Spawner::OnComplete() { complete(*this); }

void Spawner::OnAllDead() { allDead(*this); }

} // namespace Olvex::Framework
