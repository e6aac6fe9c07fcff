// The first scenes of the game, and objects that monitor the connection to the service in later ones.
#pragma once

namespace Olvex::Content {

void RegisterStartUp(); // "Start" is the splash screen; "InitGame" loads the player's data

// Makes all objects that exist until the game ends: BuildLastingObjects, the fade, the menus' sounds, notifications and
// error reports. Does nothing if they exist already.
void BuildApplication();

void BuildSplash();
void BuildInitGame();

void BuildConnectionCheck(); // also makes the notice about a lost connection; only the fade is in front of it
void BuildServerState();
void BuildDeviceIdReporter();

} // namespace Olvex::Content
