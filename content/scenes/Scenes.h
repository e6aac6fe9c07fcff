// The builder functions of all scenes, each in a file of its own.
#pragma once

namespace Olvex::Content {

void BuildGallery();  // something of everything that can be drawn, to look at
void BuildRoster();   // a list and a dialog
void BuildSkirmish(); // a fight in which most of the engine takes part

} // namespace Olvex::Content
