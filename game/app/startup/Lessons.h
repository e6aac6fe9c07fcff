// Sets the boot camp and the tutorials in the player's record as done or not done.
#pragma once

namespace Olvex::Game::Lessons {

void ResetTutorials(); // the boot camp starts over: no experience, grenade, rifleman or running upgrades
void PassTutorials();  // gives the player what the tutorials' two purchases would have given him
void PassBootCamp();   // also passes all tutorials, for a player who comes back on a device without his record

// Gives a new player the money with which his record was made. He must not have it before the end of the boot camp: its
// tutorials give him the price of what he buys there only if he can't pay it.
void GiveStartMoney();

} // namespace Olvex::Game::Lessons
