// What advertisements fetch or report is in no hurry, but a server that falls silent must not hold up the rest.
#pragma once

#include "engine/outside/Http.h"

namespace Olvex::Advertisement {

inline constexpr float TransferPatience = 60; // seconds without a byte

} // namespace Olvex::Advertisement
