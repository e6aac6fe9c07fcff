// How the scripted player follows the tutorials of the main menu.
#pragma once

#include "tests/player/Player.h"

namespace Olvex::Testing {

bool AreTutorialsUnderWay(); // one is shown or waits for its turn

// Follows the tutorial that is shown until it ends or makes way for a dialog. Calls `look` with the tutorial's name at
// each step. False if there was no step to follow.
bool FollowTutorial(Player& player, const std::function<void(const std::string&)>& look);

} // namespace Olvex::Testing
