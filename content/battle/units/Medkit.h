// The medical kit that an attack helicopter drops.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content::Medkit {

// With a HealthDropBox, under a parachute in its side's colour. Made when it is first asked for; it is not pooled.
Engine::Object& TemplateOf(bool player);
Engine::Object& AmmunitionOf(bool player); // the same with an AmmoDropBox, which no machine carries

} // namespace Olvex::Content::Medkit
