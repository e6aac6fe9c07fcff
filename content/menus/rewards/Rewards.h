// Assignments, achievements and daily rewards.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddAssignments(Home& home);
void AddAssignmentProgress(Engine::Object& tab); // of the last battle, for the result page

void AddAchievements(Engine::Object& box);
void AddAchievementCount(Engine::Object& button); // a badge on its corner

void AddDailyRewards(Home& home); // after the store, which gets the daily gold

} // namespace Olvex::Content::Menus
