// The stands for small components, each in a file of its own.
#pragma once

namespace Olvex::Content {

void BuildCrates();
void BuildSwitches();
void BuildDevices();
void BuildMotions();
void BuildTextures();
void BuildTruck();
void BuildRoad();
void BuildRhythms();
void BuildAppearances();
void BuildTurntable();

} // namespace Olvex::Content
