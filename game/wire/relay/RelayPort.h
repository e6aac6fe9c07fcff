// The port at which the game looks for the relay, and at which the local stand-in listens.
#pragma once

#include <cstdint>

namespace Zub::MPServer {

inline constexpr uint16_t UsualPort = 4296;

} // namespace Zub::MPServer
