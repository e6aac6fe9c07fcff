// The stands of the developers' toolkit.
#pragma once

namespace Olvex::Content {

void BuildPanels();  // every panel, between bars that can be dragged
void BuildWindows(); // over a battle: scrolled, cut off, dragged
void BuildDialogs(); // two over each other
void BuildPause();   // a battle that stands still

} // namespace Olvex::Content
