/*
 * Takes orders for units, queues them in the feed and prepares each unit once it has been spawned.
 * The SpawnUnit overloads end in Queue, which fills the feed, raises the spawn count and enables
 * the spawner. GetNext turns the oldest order into spawn data, and InitializeSpawnedObject gives
 * the new object its side and reports it to the guest. The UnitInfo travels along as user data, so
 * the report has the same ids as the order.
 */
#include "game/battle/flow/spawning/UnitSpawner.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "framework/core/Utility.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/net/Relay.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Object;
using Engine::Quaternion;
using Engine::Vector3;

// ---- The feed ----

const std::vector<UnitSpawnerFeed::UnitData> UnitSpawnerFeed::shooters = {
    {"LMG", 1},    {"Sniper", 2}, {"Chopper", 3},      {"Predator", 4},
    {"Cyborg", 5}, {"Robot", 6},  {"Invader LMG", 55}, {"Invader Sniper", 56}};
// Labels may repeat between the lists: Shotgun is 14 here and 25 among the rushers. Only the id
// tells the kinds apart.
const std::vector<UnitSpawnerFeed::UnitData> UnitSpawnerFeed::defenders = {
    {"Rifle", 9},   {"Drone", 10},   {"Auto Tirbar", 11},  {"Helicopter", 12},
    {"Archer", 15}, {"Shotgun", 14}, {"Invader Rifle", 51}};
const std::vector<UnitSpawnerFeed::UnitData> UnitSpawnerFeed::explosives = {
    {"Grenade Soldier", 17},         {"Rpg", 18},        {"Katyusha", 19},
    {"Grenade Launcher", 20},        {"Tank", 21},       {"Rocket Man", 22},
    {"Invader Grenade Soldier", 52}, {"Invader Rpg", 53}};
const std::vector<UnitSpawnerFeed::UnitData> UnitSpawnerFeed::rushers = {
    {"Shotgun", 25}, {"Paratrooper", 26}, {"Shield", 27},          {"DoubleRevolver", 28},
    {"Flamer", 29},  {"Wheely", 30},      {"Invader Shotgun", 54}, {"Invader Suicide", 57}};
const std::vector<UnitSpawnerFeed::UnitData> UnitSpawnerFeed::extra = {
    {"Greate Grenader", 33}, {"Turret", 34},       {"RaTaTaTa", 35},         {"Veteran Paratrooper", 36},
    {"Veteran Sniper", 37},  {"Veteran SWAT", 38}, {"Veteran Flamable", 39}, {"Heavy Drone", 40},
    {"Heavy Turret", 41},    {"Mr BigRocket", 42}, {"Rocket Turret", 43}};

bool UnitSpawnerFeed::IsSupport(uint8_t unitId) const {
    return std::ranges::find(supportedUnits, unitId) != supportedUnits.end();
}

bool UnitSpawnerFeed::Add(const UnitInfo& unit) {
    if (!IsSupport(unit.unitId)) {
        Engine::Log::Warning("invalid spawner feed for unit id: " + std::to_string(unit.unitId), this);
        return false;
    }
    spawnQueue_.push_back(unit);
    return true;
}

SpawnData UnitSpawnerFeed::GetNext() {
    if (isEmpty()) return {};
    // A copy, because pop_front destroys the entry.
    const UnitInfo unit = spawnQueue_.front();
    spawnQueue_.pop_front();

    // An order with its own location keeps it. The others take the next of the feed's places.
    SpawnData next =
        unit.location ? SpawnData{{}, unit.location->position, unit.location->rotation} : GetNextLocation();
    next.userData = unit;
    next.controllerId = unit.controllerId;
    // An unknown id is already off the queue here. Its data go out without a template from this
    // lookup, and the order isn't tried again.
    if (const UnitEntity* entity = Units::instance()->GetUnit(unit.unitId)) {
        next.templateObject = Engine::Templates::Find(entity->gamePath());
    } else {
        Engine::Log::Warning("can not find unit id: " + std::to_string(unit.unitId), this);
    }
    return next;
}

// ---- Orders ----

UnitSpawnerFeed* UnitSpawner::spawnerFeed() const { return dynamic_cast<UnitSpawnerFeed*>(feed.get()); }

bool UnitSpawner::Queue(const UnitSpawnerFeed::UnitInfo& unit) {
    // A refused unit must leave the count as it was, since nothing in the queue would match it.
    if (!spawnerFeed() || !spawnerFeed()->Add(unit)) return false;
    ++spawnCount;
    setEnabled(true);
    return true;
}

int UnitSpawner::SpawnUnit(uint8_t unitId, int count) {
    int queued = 0;
    while (queued < count && Queue({unitId, Actor::GetNewId()})) ++queued;
    // The loop stops at the first refusal. As support depends only on the kind, the result is
    // `count` or 0. A refused kind still uses up one new id.
    return queued;
}

int UnitSpawner::SpawnUnit(UnitEntity& unit, ActorType side, int count) {
    const int queued = SpawnUnit(unit.unitId, count);
    // Raised with the number queued, not the number asked for, because SceneUnitState charges the
    // side for this count. A refused order costs nothing.
    if (queued > 0) GameEvents::RaiseUnitSpawn(unit, side, queued);
    return queued;
}

int UnitSpawner::SpawnUnit(uint8_t unitId, uint16_t controllerId, const Vector3& position, const Quaternion& rotation,
                           ActorType side) {
    if (!Queue({unitId, controllerId, {{position, rotation}}})) return 0;
    // The unit is queued even if the catalogue doesn't know its id. Then there is no event, and no
    // energy is charged.
    if (UnitEntity* unit = Units::instance()->GetUnit(unitId)) GameEvents::RaiseUnitSpawn(*unit, side, 1);
    return 1;
}

// ---- Covers ----

bool UnitSpawner::hasFreeCover() const {
    return covers.empty() || std::ranges::any_of(covers, [](const Engine::Ref<Cover>& cover) { return !cover->actor; });
}

Cover* UnitSpawner::GetRandomFreeCover(std::optional<Posture> posture) const {
    std::vector<Cover*> free;
    for (const Engine::Ref<Cover>& cover : covers) {
        // Without a wanted posture the cover's own is compared with itself, so each free cover
        // passes.
        if (!cover->actor && posture.value_or(cover->posture) == cover->posture) free.push_back(cover.get());
    }
    return free.empty() ? nullptr : Utility::Random(free);
}

// ---- Spawning ----

bool UnitSpawner::canSpawn() const { return spawnerFeed() && !spawnerFeed()->isEmpty(); }

void UnitSpawner::InitializeSpawnedObject(Object& spawned, const SpawnData& data) {
    Spawner::InitializeSpawnedObject(spawned, data);
    // The tag is taken at the spawn, so units ordered before a change of sides join the side that
    // the spawner has now.
    spawned.setTag(object().tag());
    // Only the host reports, and only while there is a relay. On the guest this return keeps a
    // repeated spawn from being sent back.
    if (!BattleManager::isMultiplayer() || !BattleManager::isServer() || !Relay::current) return;
    // Throws unless the user data is exactly a UnitInfo, as GetNext stores it.
    const auto unit = std::any_cast<UnitSpawnerFeed::UnitInfo>(data.userData);
    Relay::current->UnitSpawned(unit.unitId, unit.controllerId, spawnerId, data.position, data.rotation);
}

void VehicleSpawner::InitializeSpawnedObject(Object& spawned, const SpawnData& data) {
    // Runs before the vehicle is moved to its path, so the host reports the place from the spawn
    // data, not the start of the path.
    UnitSpawner::InitializeSpawnedObject(spawned, data);
    VehicleLocomotion* vehicle = spawned.Find<VehicleLocomotion>();
    if (!vehicle) return;
    const std::vector<Engine::Ref<Object>>& path = takesSecondPath_ ? path2 : path1;
    // Changed only after `path` was chosen. With two paths the vehicles take 1, 2, 1 and so on.
    // With an empty path2 the flag stays false and all take path1.
    takesSecondPath_ = !takesSecondPath_ && !path2.empty();
    vehicle->SetPath(path);
    // The heading needs two points. With fewer, the vehicle stays where it was spawned.
    if (path.size() < 2) return;
    const Vector3 start = path[0]->place().position();
    const Vector3 ahead = MathHelper::HorizontalDirection(start, path[1]->place().position());
    spawned.place().Set(start, Quaternion::LookRotation(ahead));
}

} // namespace Olvex::Game
