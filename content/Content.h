// The game's content: scenes, templates, texts, pictures and sounds.
#pragma once

namespace Olvex::Content {

// Registers all content at the engine by name. To be called once, when the program starts.
void Register();

} // namespace Olvex::Content
