// What a regular player collects outside the battles. The amounts and the rules are the database's; here is only what
// the screens do when he presses their buttons.
#pragma once

#include "game/state/player/DailyMissionData.h"

namespace Olvex::App::Rewards {

void TakeRankRewards(); // of the ranks that he has reached since
void TakeDailyReward(); // if one waits
void PlaySkirmish();    // if a slot is filled

// He is handed its progress, since no battle is played. The last of a series brings that one's reward.
void CompleteAnAssignment();

Game::DailyMissionData& MissionsOfToday();
void FinishMission(Game::DailyMissionData::Mission& mission);
void TakeSoloReward(Game::DailyMissionData& day); // for all three

} // namespace Olvex::App::Rewards
