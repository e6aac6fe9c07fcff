// The row of a daily mission. It looks different for locked, open and completed missions, and is animated between
// these.
#pragma once

#include "content/menus/Screens.h"

namespace Olvex::Game {
class DailyMission;
}

namespace Olvex::Content::Menus {

// The row needs at least 450 by 110. Its button is called "Play".
Game::DailyMission& AddMissionRow(Engine::Object& parent, std::string name, const Widgets::Spot& spot);

} // namespace Olvex::Content::Menus
