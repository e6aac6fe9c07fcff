// The way to a reward for a watched video.
#pragma once

#include "content/menus/Screens.h"

namespace Olvex::Content::Menus {

// With a film before its text, which may take two lines.
Engine::Button& AddVideoButton(Engine::Object& parent, std::string name, const Widgets::Spot& spot, const Key& key,
                               TextStyle style = TextStyle::Value);

} // namespace Olvex::Content::Menus
