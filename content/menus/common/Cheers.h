// What celebrates something on a screen, each time that its object is switched on.
#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Olvex::Content::Menus {

Engine::Object& AddConfetti(Engine::Object& parent);      // it rains over all of it, for a few seconds
void AddSignal(Engine::Object& object, std::string name); // one of the menus' sounds: "Reward"

} // namespace Olvex::Content::Menus
