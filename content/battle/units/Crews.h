// The soldiers who ride on machines.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content {

void RegisterCrews(); // those of the transport helicopter, which are units themselves

namespace Crews {

// Has a ToyotaGunner; made at the first call. Placed in the pickup's "Seat", his hands are on the gun.
Engine::Object& PickupGunner();

} // namespace Crews

} // namespace Olvex::Content
