// The row of a daily mission, with its three looks and its clips.
#pragma once

#include "content/menus/Screens.h"

namespace Olvex::Game {
class DailyMission;
}

namespace Olvex::Content::Menus {

// From 450 by 110 on. Its button is "Play".
Game::DailyMission& AddMissionRow(Engine::Object& parent, std::string name, const Widgets::Spot& spot);

} // namespace Olvex::Content::Menus
