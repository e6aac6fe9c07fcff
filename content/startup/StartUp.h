// The scenes with which the game begins, and what watches over the service in later ones.
#pragma once

namespace Olvex::Content {

void RegisterStartUp(); // "Start", the splash, and "InitGame"

// All that lasts for the run: BuildLastingObjects, and the fade, the menus' sounds, notifications and error reports.
// Does nothing when they are there already.
void BuildApplication();

void BuildSplash();
void BuildInitGame();

void BuildConnectionCheck(); // with its cover, on a canvas before all others
void BuildServerState();
void BuildDeviceIdReporter();

} // namespace Olvex::Content
