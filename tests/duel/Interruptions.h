// Battles in which one of the two players does something else for a while. Then both go on.
#pragma once

#include "tests/duel/Stories.h"

namespace Olvex::Duel {

std::vector<Story> Interruptions(); // for each player, deed and stage; its name is made of these three
std::string InterruptionsHelp();    // which there are

} // namespace Olvex::Duel
