// What designers make: scenes, templates, texts.
#pragma once

namespace Olvex::Content {

// Makes all of it known to the engine, by name. Called once, when the program starts.
void Register();

} // namespace Olvex::Content
