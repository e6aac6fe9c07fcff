// The leaderboards: who is best in the player's league, in the squad war, in the division, in win streaks and of all
// times.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddLeaderboards(Home& home);

void AddSquadBests(Engine::Object& tab); // of the squad's page: who leads it in each of ten things

} // namespace Olvex::Content::Menus
