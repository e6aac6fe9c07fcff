// What shots leave on floors and walls.
#pragma once

#include "content/arsenal/Stock.h"

namespace Olvex::Content::Arsenal {

// For an object with a collider: it takes no harm, and shows this effect where it is hit.
void AddSurface(Engine::Object& object, Stock hit);

} // namespace Olvex::Content::Arsenal
