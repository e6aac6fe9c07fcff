// Effects that celebrate something. They play each time that their object is activated.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content::Menus {

Engine::Object& AddConfetti(Engine::Object& parent); // falls over the whole parent for a few seconds

} // namespace Olvex::Content::Menus
