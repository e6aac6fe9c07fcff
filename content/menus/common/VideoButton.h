// A button that offers a reward for watching a video.
#pragma once

#include "content/menus/Screens.h"

namespace Olvex::Content::Menus {

// The button has an icon of a film before its text, which may take two lines.
Engine::Button& AddVideoButton(Engine::Object& parent, std::string name, const Widgets::Spot& spot, const Key& key,
                               TextStyle style = TextStyle::Value);

} // namespace Olvex::Content::Menus
