// The records of which the player's inventory consists. The catalogue fills them before every save, and reads them if
// the server has a newer copy. Their binary form has neither field numbers nor lengths, so their fields can't be
// changed.
#pragma once

#include <string>

#include "engine/time/DateTime.h"
#include "game/state/StateRecord.h"

namespace Zub::Service {
enum class LeagueId : uint8_t;
}

namespace Olvex::Game {

// An item that consists of parts: a soldier figure, a helmet, glasses, an accessory or a beard.
class LootState : public SavedRecord<LootState> {
public:
    Saved<uint8_t> id;
    Saved<uint8_t> unlockedParts; // how many parts the player has

    static const RecordTable& recordTable();
};

class UnitState : public SavedRecord<UnitState> {
public:
    Saved<uint8_t> id;
    Saved<uint8_t> tier;
    Saved<uint8_t> level;
    Saved<uint8_t> abilityTier;
    Saved<uint8_t> abilityLevel;
    Saved<int32_t> power;

    static const RecordTable& recordTable();
};

class WeaponState : public SavedRecord<WeaponState> {
public:
    Saved<uint8_t> id;
    Saved<uint8_t> upgradeLevel;
    Saved<int32_t> power; // the weapon's power at this level

    static const RecordTable& recordTable();
};

class PiggyBankState : public SavedRecord<PiggyBankState> {
public:
    Saved<uint8_t> level; // counts from 1
    Saved<int32_t> golds;

    static const RecordTable& recordTable();
};

// The state of a package that pays gold every day.
class DailyGoldState : public SavedRecord<DailyGoldState> {
public:
    Saved<uint8_t> level;      // counts from 1
    Saved<uint8_t> claimedDay; // the last day whose gold was taken
    Saved<int64_t> boughtDate;

    static const RecordTable& recordTable();
};

class DailyMissionPoints : public SavedRecord<DailyMissionPoints> {
public:
    Saved<uint8_t> heroicPoint;

    static const RecordTable& recordTable();
};

// The player's VIP time. `startTime` and `duration` are 0 if he is no VIP.
class VIPState : public SavedRecord<VIPState> {
public:
    Saved<bool> enable;
    Saved<float> duration; // seconds
    Saved<int64_t> startTime;

    Engine::DateTime endTime() const; // a date long ago if start or duration are invalid

    static const RecordTable& recordTable();
};

class AchievementState : public SavedRecord<AchievementState> {
public:
    Saved<int32_t> id;
    Saved<int32_t> count; // progress
    Saved<int32_t> upgradeLevel;

    static const RecordTable& recordTable();
};

// A running upgrade.
class TaskData : public SavedRecord<TaskData> {
public:
    Saved<std::string> name; // "UA" for an ability, "UU" for a unit, "UW" for a weapon
    Saved<int32_t> itemId;
    Saved<int64_t> startTime;
    Saved<float> duration; // seconds

    static const RecordTable& recordTable();
};

// The player's league and season as the game last saw them.
class LeagueInfo : public SavedRecord<LeagueInfo> {
public:
    Saved<Zub::Service::LeagueId> id;
    Saved<int64_t> endTime; // the end of the league's season

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
