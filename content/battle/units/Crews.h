// The soldiers who ride on machines.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content {

void RegisterCrews(); // the transport helicopter's, which are units of their own

namespace Crews {

// With a ToyotaGunner; made when it is first asked for. His hands are where the pickup's gun is, seen from its "Seat".
Engine::Object& PickupGunner();

} // namespace Crews

} // namespace Olvex::Content
