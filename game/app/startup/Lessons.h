// Sets the boot camp and the tutorials in the player's record as done or not done.
#pragma once

namespace Olvex::Game::Lessons {

void ResetTutorials(); // the boot camp starts over: no experience or running upgrades, and the purchases are undone
void PassTutorials();  // gives the player what the tutorials' two purchases would have given him
void PassBootCamp();   // also passes all tutorials, for a player who comes back on a device without his record

} // namespace Olvex::Game::Lessons
