// The soldiers who ride on machines.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content {

void RegisterCrews(); // the transport helicopter's soldiers, who are units themselves

namespace Crews {

// The template of the gunner on the pickup, with a ToyotaGunner. Placed in the pickup's "Seat", he has his hands on the
// gun. Made at the first call.
Engine::Object& PickupGunner();

} // namespace Crews

} // namespace Olvex::Content
