/*
 * Lists the fields of the small inventory records for reading and writing, and works out when the
 * VIP time ends. Each table is built at the first call and then shared by all records of its
 * class. As the binary form has no field numbers, the order of the rows and the types of the
 * members decide how stored bytes are understood.
 */
#include "game/state/player/InventoryStates.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Game {

using namespace Framework::IO;

const RecordTable& LootState::recordTable() {
    static const RecordTableOf<LootState> table({
        {"Id", &LootState::id},
        {"UnlockedParts", &LootState::unlockedParts},
    });
    return table;
}

const RecordTable& UnitState::recordTable() {
    static const RecordTableOf<UnitState> table({
        {"Id", &UnitState::id},
        {"Tier", &UnitState::tier},
        {"Level", &UnitState::level},
        {"AbilityTier", &UnitState::abilityTier},
        {"AbilityLevel", &UnitState::abilityLevel},
        {"Power", &UnitState::power},
    });
    return table;
}

const RecordTable& WeaponState::recordTable() {
    static const RecordTableOf<WeaponState> table({
        {"Id", &WeaponState::id},
        {"UpgradeLevel", &WeaponState::upgradeLevel},
        {"Power", &WeaponState::power},
    });
    return table;
}

const RecordTable& PiggyBankState::recordTable() {
    static const RecordTableOf<PiggyBankState> table({
        {"Level", &PiggyBankState::level},
        {"Golds", &PiggyBankState::golds},
    });
    return table;
}

const RecordTable& DailyGoldState::recordTable() {
    static const RecordTableOf<DailyGoldState> table({
        {"Level", &DailyGoldState::level},
        {"ClaimedDay", &DailyGoldState::claimedDay},
        {"BoughtDate", &DailyGoldState::boughtDate},
    });
    return table;
}

// The points take one byte here but an int32_t in DailyMissionData, so a count from there has to
// be held to 255, as CappedByte does.
const RecordTable& DailyMissionPoints::recordTable() {
    static const RecordTableOf<DailyMissionPoints> table({
        {"HeroicPoint", &DailyMissionPoints::heroicPoint},
    });
    return table;
}

const RecordTable& VIPState::recordTable() {
    static const RecordTableOf<VIPState> table({
        {"Enable", &VIPState::enable},
        {"Duration", &VIPState::duration},
        {"StartTime", &VIPState::startTime},
    });
    return table;
}

Engine::DateTime VIPState::endTime() const {
    using Engine::DateTime;
    const std::optional<DateTime> start = DateTime::TryFromBinary(startTime());
    // Tested before the addition, because a sum beyond DateTime::Max can't be represented. A
    // duration that is NaN fails the comparisons too and so counts as invalid.
    const bool fits = start && duration() >= 0 && duration() < (DateTime::Max - *start).totalSeconds() - 1;
    // A duration of 86400 gives the start plus one day, and 0 gives the start itself.
    // DateTime::Min lies before any real present, so an invalid record reads as a VIP time that is
    // over.
    return fits ? *start + Engine::TimeSpan::FromSeconds(duration()) : DateTime::Min;
}

const RecordTable& AchievementState::recordTable() {
    static const RecordTableOf<AchievementState> table({
        {"Id", &AchievementState::id},
        {"Count", &AchievementState::count},
        {"UpgradeLevel", &AchievementState::upgradeLevel},
    });
    return table;
}

const RecordTable& TaskData::recordTable() {
    static const RecordTableOf<TaskData> table({
        {"Name", &TaskData::name, EmptyIsNone},
        {"ItemId", &TaskData::itemId},
        {"StartTime", &TaskData::startTime},
        {"Duration", &TaskData::duration},
    });
    return table;
}

// LeagueId is only declared in the header, but with its underlying type, so its size of one byte
// is known here.
const RecordTable& LeagueInfo::recordTable() {
    static const RecordTableOf<LeagueInfo> table({
        {"Id", &LeagueInfo::id},
        {"EndTime", &LeagueInfo::endTime},
    });
    return table;
}

} // namespace Olvex::Game
