// The small records of which the player's inventory consists. The game's catalogue fills them before every save, and
// takes them back from a newer copy of the server. Their binary form has neither numbers nor lengths: it can't change.
#pragma once

#include <string>

#include "engine/time/DateTime.h"
#include "game/state/StateRecord.h"

namespace Zub::Service {
enum class LeagueId : uint8_t;
}

namespace Olvex::Game {

// A soldier figure, helmet, pair of glasses, accessory or beard.
class LootState : public SavedRecord<LootState> {
public:
    Saved<uint8_t> id;
    Saved<uint8_t> unlockedParts; // collected so far

    static const RecordTable& recordTable();
};

class UnitState : public SavedRecord<UnitState> {
public:
    Saved<uint8_t> id;
    Saved<uint8_t> tier;
    Saved<uint8_t> level;
    Saved<uint8_t> abilityTier;
    Saved<uint8_t> abilityLevel; // 0 while the unit is locked
    Saved<int32_t> power;

    static const RecordTable& recordTable();
};

class WeaponState : public SavedRecord<WeaponState> {
public:
    Saved<uint8_t> id;
    Saved<uint8_t> upgradeLevel;
    Saved<int32_t> power; // at that level

    static const RecordTable& recordTable();
};

class PiggyBankState : public SavedRecord<PiggyBankState> {
public:
    Saved<uint8_t> level; // from 1
    Saved<int32_t> golds;

    static const RecordTable& recordTable();
};

// The package that pays gold every day.
class DailyGoldState : public SavedRecord<DailyGoldState> {
public:
    Saved<uint8_t> level;      // from 1
    Saved<uint8_t> claimedDay; // the last one
    Saved<int64_t> boughtDate;

    static const RecordTable& recordTable();
};

class DailyMissionPoints : public SavedRecord<DailyMissionPoints> {
public:
    Saved<uint8_t> heroicPoint;

    static const RecordTable& recordTable();
};

// The period in which the player is a VIP. Start and duration are 0 when none runs.
class VIPState : public SavedRecord<VIPState> {
public:
    Saved<bool> enable;
    Saved<float> duration; // seconds
    Saved<int64_t> startTime;

    Engine::DateTime endTime() const; // long ago when start or duration make no sense

    static const RecordTable& recordTable();
};

class AchievementState : public SavedRecord<AchievementState> {
public:
    Saved<int32_t> id;
    Saved<int32_t> count; // progress
    Saved<int32_t> upgradeLevel;

    static const RecordTable& recordTable();
};

// An upgrade that takes its time.
class TaskData : public SavedRecord<TaskData> {
public:
    Saved<std::string> name; // "UA" of an ability, "UU" of a unit, "UW" of a weapon
    Saved<int32_t> itemId;
    Saved<int64_t> startTime;
    Saved<float> duration; // seconds

    static const RecordTable& recordTable();
};

// The league that the player was last seen in.
class LeagueInfo : public SavedRecord<LeagueInfo> {
public:
    Saved<Zub::Service::LeagueId> id;
    Saved<int64_t> endTime; // of its season

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
