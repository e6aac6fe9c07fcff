// Where the game looks for its relay, and the stand-in listens.
#pragma once

#include <cstdint>

namespace Zub::MPServer {

inline constexpr uint16_t UsualPort = 4296;

} // namespace Zub::MPServer
