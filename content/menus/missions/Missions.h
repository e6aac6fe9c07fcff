// The daily missions.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddDailyMissions(Home& home); // their page and dialog, and the way to them

// For the result page: how a mission has ended. 330 by 280.
Engine::Object& AddMissionVerdict(Engine::Object& parent, const Widgets::Spot& spot);

} // namespace Olvex::Content::Menus
