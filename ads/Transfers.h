// The time limit for requests of advertisements. None is urgent, but a silent server must not hold up the requests
// behind it.
#pragma once

#include "engine/outside/Http.h"

namespace Olvex::Advertisement {

inline constexpr float TransferPatience = 60; // seconds without receiving a byte until a request is given up

} // namespace Olvex::Advertisement
