// How the scripted player follows the tutorials of the main menu.
#pragma once

#include "tests/player/Player.h"

namespace Olvex::Testing {

bool AreTutorialsUnderWay(); // one shows, or waits for its turn

// The one that shows, to its end or until it makes way for a dialog. At each step `look` gets its name. False when no
// step was there for him.
bool FollowTutorial(Player& player, const std::function<void(const std::string&)>& look);

} // namespace Olvex::Testing
