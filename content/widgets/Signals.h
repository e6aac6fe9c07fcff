// Sounds of screens. They are given by the names of the menus' sounds, such as "Click" or "Reward".
#pragma once

#include <string_view>

#include "engine/canvas/controls/Button.h"
#include "engine/objects/Object.h"

namespace Olvex::Content::Widgets {

void AddSignal(Engine::Object& object, std::string_view sound); // played each time that the object is activated

// Makes a box a button without changing its look, as for rows and cards.
Engine::Button& MakeTappable(Engine::Object& box, std::string_view sound = "Click");

} // namespace Olvex::Content::Widgets
