// The daily missions: their page and dialog, and the result of one after a battle.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddDailyMissions(Home& home); // their page, their dialog, and the button that leads there

// Shows on the result page how a mission has ended. It needs 330 by 280.
Engine::Object& AddMissionVerdict(Engine::Object& parent, const Widgets::Spot& spot);

} // namespace Olvex::Content::Menus
