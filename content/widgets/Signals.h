// What is heard on a screen, by the names of the menus' sounds: "Click", "Reward".
#pragma once

#include <string_view>

#include "engine/canvas/controls/Button.h"
#include "engine/objects/Object.h"

namespace Olvex::Content::Widgets {

void AddSignal(Engine::Object& object, std::string_view sound); // each time that the object is switched on

// A box that looks like no button, but is one: a row, a card.
Engine::Button& MakeTappable(Engine::Object& box, std::string_view sound = "Click");

} // namespace Olvex::Content::Widgets
