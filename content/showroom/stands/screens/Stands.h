// The stands for components of screens that the game's own screens don't use.
#pragma once

namespace Olvex::Content {

void BuildLanguages(); // components that differ from language to language
void BuildControls();  // controls, and components that follow their values
void BuildLayouts();   // layout groups, and sizes that depend on the screen
void BuildBrowsers();  // pickers for pictures and for music

} // namespace Olvex::Content
