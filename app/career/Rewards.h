// Collects what a regular player gets outside battles. Amounts and rules come from the game's database; these functions
// do what the screens do when he presses their buttons.
#pragma once

#include "game/state/player/DailyMissionData.h"

namespace Olvex::App::Rewards {

void TakeRankRewards(); // for all ranks reached since the last call
void TakeDailyReward(); // if there is one
void PlaySkirmish();    // if one of its slots is filled

// Sets an assignment's progress to its goal, since no battle is played. The last one of a series also brings the reward
// of the series.
void CompleteAnAssignment();

Game::DailyMissionData& MissionsOfToday();
void FinishSoloMission(Game::DailyMissionData& day); // the first one that isn't finished yet; opens the next
void TakeSoloReward(Game::DailyMissionData& day);    // for winning all three missions

} // namespace Olvex::App::Rewards
