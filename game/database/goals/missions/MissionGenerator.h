// Makes up the missions of a day and what they pay, to fit the player's rank.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "game/state/player/DailyMissionData.h"

namespace Olvex::Game::MissionGenerator {

int GetLevel(); // that missions are made for: the player's rank, up to 60

// ---- A day ----

void RegenerateMissions(DailyMissionData& day); // all anew, from the beginning of today
// Only the sets that lack a mission; and the rewards that never change.
void GenerateMissions(DailyMissionData& day, int level);
inline void ValidateMissions(DailyMissionData& day) { GenerateMissions(day, GetLevel()); }

// ---- A mission ----

// Locked. Its enemies come from `units`; their number is below `maxUnitCount`, unless that is the minimum.
std::shared_ptr<DailyMissionData::Mission> GenerateMission(DailyMissionBattleType battleType,
                                                           std::span<const UnitNames> units, int level,
                                                           int minUnitCount, int maxUnitCount, int duration);

// Different kinds, at most as many as there are to choose from. The grenade soldier is always among them.
std::vector<uint8_t> GetRandomUnits(std::span<const UnitNames> units, int count);

// Between these two multiples of the level: for units from the level itself up to 120, for abilities from 0 to 100.
std::vector<uint8_t> GetRandomLevels(int level, float minD, float maxD, size_t count);
std::vector<uint8_t> GetRandomABLevels(int level, float minD, float maxD, size_t count);

} // namespace Olvex::Game::MissionGenerator
