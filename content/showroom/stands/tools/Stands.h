// The stands for the game's own developer tools.
#pragma once

#include <string>

namespace Olvex::Content {

void BuildAccounts();    // test players on the web service
void BuildHiddenPanel(); // the panel behind a secret code, and the log
void BuildDrivers();     // a helicopter and a tank that go where the player clicks, and a pickup
void BuildFirefight();   // a battle for testing a weapon and grenades
void BuildFromAbove();   // a battle seen from above, with a gun that aims by itself and boxes that fall from the sky
void BuildMenuPages();   // the main menu, with buttons that open some of its pages

// Whether the player's save is loaded, for stands that need it. If not, this function begins to load the save and later
// opens the stand again, so the stand's builder must return at once.
bool IsGameLoaded();

// Shows in one line what can be tried, for screens without room for a caption. `down` places the line: 0 is the top of
// the screen, 1 the bottom.
void MakeHint(const std::string& text, float down = 1);

} // namespace Olvex::Content
