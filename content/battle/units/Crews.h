// The soldiers who ride on machines.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content::Crews {

void Register(); // the transport helicopter's, which are units of their own

// With a ToyotaGunner; made when it is first asked for. His hands are where the pickup's gun is, seen from its "Seat".
Engine::Object& PickupGunner();

} // namespace Olvex::Content::Crews
