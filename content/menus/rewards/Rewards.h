// Assignments, achievements and daily rewards.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddAssignments(Home& home);
void AddAssignmentProgress(Engine::Object& tab); // in the last battle, for the result page

void AddAchievements(Engine::Object& box);
void AddAchievementCount(Engine::Object& button); // a badge on the button's corner

void AddDailyRewards(Home& home); // after the store, since it also adds the daily gold there

} // namespace Olvex::Content::Menus
