// Generates the missions of a day and their rewards, to fit the player's rank.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "game/state/player/DailyMissionData.h"

namespace Olvex::Game::MissionGenerator {

int GetLevel(); // the level for which missions are made: the player's rank, at most 60

// ---- A day ----

void RegenerateMissions(DailyMissionData& day); // replaces all missions; their day has begun at the last midnight
// Fills only sets of missions that are incomplete, and sets the fixed rewards.
void GenerateMissions(DailyMissionData& day, int level);
inline void ValidateMissions(DailyMissionData& day) { GenerateMissions(day, GetLevel()); }

// ---- A mission ----

// The mission is locked. Its enemies are drawn from `units`. Their number is below `maxUnitCount`, unless that equals
// the minimum.
std::shared_ptr<DailyMissionData::Mission> GenerateMission(DailyMissionBattleType battleType,
                                                           std::span<const UnitNames> units, int level,
                                                           int minUnitCount, int maxUnitCount, int duration);

// Draws different kinds, at most as many as `units` has. The grenade soldier is always among them.
std::vector<uint8_t> GetRandomUnits(std::span<const UnitNames> units, int count);

// Draws levels between `minD` and `maxD` times `level`. Levels of units are at least `level` and at most 120, those of
// abilities 0 to 100.
std::vector<uint8_t> GetRandomLevels(int level, float minD, float maxD, size_t count);
std::vector<uint8_t> GetRandomABLevels(int level, float minD, float maxD, size_t count);

} // namespace Olvex::Game::MissionGenerator
