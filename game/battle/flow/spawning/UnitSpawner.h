// Where the units of a side enter the battle.
#pragma once

#include <deque>
#include <optional>
#include <string_view>

#include "framework/core/battle/Spawner.h"
#include "framework/core/battle/SpawnerFeed.h"
#include "game/battle/actors/covers/Posture.h"
#include "game/state/UnitNames.h"

namespace Olvex::Game {

class Cover;
class UnitEntity;
enum class ActorType : uint8_t;

// The queue of units at a spawner.
class UnitSpawnerFeed : public Framework::SpawnerFeed {
public:
    struct Location {
        Engine::Vector3 position;
        Engine::Quaternion rotation;
    };
    struct UnitInfo {
        uint8_t unitId = 0;
        uint16_t controllerId = 0;
        std::optional<Location> location; // none: one of the feed's places
    };

    // The ids of units by category, with short labels, for designers who fill `supportedUnits`. A battle doesn't read
    // them.
    struct UnitData {
        std::string_view name;
        uint8_t id;
    };
    static const std::vector<UnitData> shooters, defenders, explosives, rushers, extra;

    std::vector<uint8_t> supportedUnits; // ids from UnitNames

    bool IsSupport(uint8_t unitId) const;
    bool Add(const UnitInfo& unit); // false, with a warning, for a kind that it doesn't support
    bool isEmpty() const { return spawnQueue_.empty(); }

    Framework::SpawnData GetNext() override; // its user data is the UnitInfo

private:
    std::deque<UnitInfo> spawnQueue_;
};

// The tag of its object is that of its side. Ordered units come one after the other, one in each interval. Each order
// returns how many units were queued.
class UnitSpawner : public Framework::Spawner {
public:
    std::vector<Engine::Ref<Cover>> covers; // for its units; while all are taken, no more units are ordered here

    UnitSpawnerFeed* spawnerFeed() const; // or none

    int SpawnUnit(uint8_t unitId, int count);
    int SpawnUnit(UnitNames unit, int count) { return SpawnUnit(static_cast<uint8_t>(unit), count); }
    int SpawnUnit(UnitEntity& unit, ActorType side, int count); // the side pays its energy for them
    // Repeats a spawn of the host, with the same id at the same place.
    int SpawnUnit(uint8_t unitId, uint16_t controllerId, const Engine::Vector3& position,
                  const Engine::Quaternion& rotation, ActorType side);

    bool hasFreeCover() const;                                            // also when it has no covers at all
    Cover* GetRandomFreeCover(std::optional<Posture> posture = {}) const; // or none

protected:
    bool canSpawn() const override;
    void InitializeSpawnedObject(Engine::Object& spawned, const Framework::SpawnData& data) override;

private:
    bool Queue(const UnitSpawnerFeed::UnitInfo& unit);
};

// The vehicles drive in along the two paths in turn.
class VehicleSpawner : public UnitSpawner {
public:
    std::vector<Engine::Ref<Engine::Object>> path1;
    std::vector<Engine::Ref<Engine::Object>> path2; // may be empty

protected:
    void InitializeSpawnedObject(Engine::Object& spawned, const Framework::SpawnData& data) override;

private:
    bool takesSecondPath_ = false;
};

} // namespace Olvex::Game
