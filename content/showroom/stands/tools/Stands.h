// The stands of the game's own tools for developers.
#pragma once

#include <string>

namespace Olvex::Content {

void BuildAccounts();    // of test players, on the web service
void BuildHiddenPanel(); // and the log
void BuildDrivers();     // of a helicopter, a tank and a pickup
void BuildFirefight();   // a battle with a weapon and grenades that are tried out
void BuildFromAbove();   // a battle with another camera, a gun that aims by itself, and boxes from the sky
void BuildMenuPages();   // the main menu, with buttons that open some of its pages

// For what needs the player's save. False the first time: then the stand opens again by itself as soon as that is
// loaded.
bool IsGameLoaded();

// What can be tried, in a line on a screen that is full already: so far down, 0 to 1.
void MakeHint(const std::string& text, float down = 1);

} // namespace Olvex::Content
