// The stands of what screens can be made of, beside the game's own widgets.
#pragma once

namespace Olvex::Content {

void BuildLanguages(); // what differs from language to language
void BuildControls();  // controls, and what follows them
void BuildLayouts();   // groups, and sizes that follow the screen
void BuildBrowsers();  // of files and of sounds

} // namespace Olvex::Content
