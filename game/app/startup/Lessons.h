// What the boot camp and the tutorials leave in the player's record.
#pragma once

namespace Olvex::Game::Lessons {

void ResetTutorials(); // the boot camp starts over: no experience, no grenade, no rifleman and no tasks
void PassTutorials();  // he has what its two purchases would have given him
void PassBootCamp();   // and all tutorials: a player comes back to a device without his record

} // namespace Olvex::Game::Lessons
