/*
 * Describes the daily missions for storage, repairs what was read and answers how far the player
 * has come. Validate brings the three lists into one form, in which a mission that is unusable or
 * not created yet is null. needRegenerate and GetCompleteCount rely on that form: the first looks
 * for nulls, the second stops at one.
 */
#include "game/state/player/DailyMissionData.h"

#include "framework/core/UniversalTime.h"
#include "framework/io/RecordTable.h"
#include "game/state/StoredDate.h"

namespace Olvex::Game {

using namespace Framework::IO;

const RecordTable& DailyMissionData::Mission::recordTable() {
    static const RecordTableOf<Mission> table({
        {"UNs", "Units", &Mission::units},
        {"ULs", "UnitLevels", &Mission::unitLevels},
        {"St", "State", &Mission::state},
        {"BT", "BattleType", &Mission::battleType},
        {"Du", "Duration", &Mission::duration},
        {"CR", "CashReward", &Mission::cashReward},
        {"XR", "XPReward", &Mission::xpReward},
        {"UC", "UnitCount", &Mission::unitCount},
        {"HR", "HeroicReward", &Mission::heroicReward},
        {"GR", "GoldReward", &Mission::goldReward},
        {"Sc", "Scene", &Mission::scene},
        {"UALs", "UnitAbLevels", &Mission::unitAbLevels},
    });
    return table;
}

const RecordTable& DailyMissionData::recordTable() {
    static const RecordTableOf<DailyMissionData, Framing::Tagged, &DailyMissionData::Validate> table({
        // The numbers 3 and 5 must stay free: stored records may have other values under them.
        {1, "SMs", "SoloMissions", &DailyMissionData::soloMissions},
        {8, "CMs", "CoopMissions", &DailyMissionData::coopMissions},
        {9, "HMs", "HeroicMissions", &DailyMissionData::heroicMissions},
        {7, "SRT", "SoloRewardType", &DailyMissionData::soloRewardType},
        {2, "SR", "SoloReward", &DailyMissionData::soloReward},
        {15, "STL", "StartTimeL", &DailyMissionData::startTimeL},
        {4, "HP", "HeroicPoint", &DailyMissionData::heroicPoint},
        {10, "HE", "HeroicEnable", &DailyMissionData::heroicEnable},
        {6, "RG", "RewardGetted", &DailyMissionData::rewardGetted},
        {11, "HGR", "HeroicGoldReward", &DailyMissionData::heroicGoldReward},
        {12, "HLR", "HeroicLootboxReward", &DailyMissionData::heroicLootboxReward},
        {13, "HWR", "HeroicWarcardReward", &DailyMissionData::heroicWarcardReward},
        {14, "HB", "HeroicBoss", &DailyMissionData::heroicBoss},
    });
    return table;
}

// Falls back to midnight and not to the present as DateOrNow would: at 15:30 an unusable date
// becomes 00:00 of the same day. The new date is stored, so later calls return the same one.
Engine::DateTime DailyMissionData::startTime() {
    const auto time = ReadDate(startTimeL());
    if (time && !IsAheadOfClock(*time)) return *time;
    const Engine::DateTime today = Framework::UniversalTime::now().date();
    setStartTime(today);
    return today;
}

bool DailyMissionData::needRegenerate() {
    // Must come first, since it turns empty missions and lists of a wrong length into nulls, which
    // are what is counted below.
    Validate();
    return std::ranges::any_of(std::array{&soloMissions, &coopMissions, &heroicMissions},
                               [](const auto* missions) { return std::ranges::count((*missions)(), nullptr) > 0; });
}

// Played counts as won just as Finished does. Finished, Open, Finished gives 1, because the search
// ends at the second mission; if it finds no open one, the result is the length of the list.
int DailyMissionData::GetCompleteCount(const Missions& missions) {
    const auto open = std::ranges::find_if(missions, [](const auto& mission) {
        return !mission || mission->state() == DailyMissionState::Locked || mission->state() == DailyMissionState::Open;
    });
    return static_cast<int>(open - missions.begin());
}

void DailyMissionData::Validate() {
    const auto repair = [](Saved<Missions>& missions, size_t count) {
        // A list of the wrong length is dropped whole, with the missions in it, and becomes one of
        // nulls.
        if (missions().size() != count) missions = Missions(count);
        // The binary form reads a missing mission as an empty one.
        const auto isEmpty = [](const auto& mission) { return mission && mission->units().empty(); };
        if (std::ranges::any_of(missions(), isEmpty)) std::ranges::replace_if(missions.Edit(), isEmpty, nullptr);
        for (const auto& mission : missions()) {
            if (!mission || mission->unitAbLevels().size() == mission->unitLevels().size()) continue;
            // Gives each unit the ability level 0. With four unit levels and no ability levels,
            // the mission gets four zeros, so both lists can be read with the same index.
            mission->unitAbLevels = std::vector<uint8_t>(mission->unitLevels().size());
        }
    };
    repair(soloMissions, 3);
    repair(coopMissions, 3);
    repair(heroicMissions, 5);
}

} // namespace Olvex::Game
