// What celebrates something on a screen, each time that its object is switched on.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content::Menus {

Engine::Object& AddConfetti(Engine::Object& parent); // it rains over all of it, for a few seconds

} // namespace Olvex::Content::Menus
