// Makes floors and walls react to shots.
#pragma once

#include "content/arsenal/Stock.h"

namespace Olvex::Content::Arsenal {

// Shows this effect wherever the object is hit. The object needs a collider, and takes no damage.
void AddSurface(Engine::Object& object, Stock hit);

} // namespace Olvex::Content::Arsenal
