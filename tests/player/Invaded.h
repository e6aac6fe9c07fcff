// An invasion of the player's squad, for tests of all kinds.
#pragma once

#include <cstdint>

#include "engine/objects/Routine.h"

namespace Zub::Service {
enum class InvadeType : uint8_t;
}

namespace Olvex::Testing {

// Makes the next battle one. Unless the player has a squad, he founds one, and another squad sends the invader
// through the local service.
Engine::Routine ChooseInvasion(Zub::Service::InvadeType invader);

} // namespace Olvex::Testing
