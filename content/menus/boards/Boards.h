// The leaderboards: the best players in the player's league, in his division, in win streaks and of all time, and the
// squads of the squad war.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddLeaderboards(Home& home);

void AddSquadBests(Engine::Object& tab); // for the squad's page: its best members in ten disciplines

} // namespace Olvex::Content::Menus
