// The medical kit that an attack helicopter drops.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content::Medkit {

// The template of a kit with a HealthDropBox, and a parachute in its side's colour. Made at the first call, without a
// pool.
Engine::Object& TemplateOf(bool player);
Engine::Object& AmmunitionOf(bool player); // the same with an AmmoDropBox; no machine carries it

} // namespace Olvex::Content::Medkit
