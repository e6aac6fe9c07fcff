// Makes an invasion of the player's squad, for the tests that need one.
#pragma once

#include <cstdint>

#include "engine/objects/Routine.h"

namespace Zub::Service {
enum class InvadeType : uint8_t;
}

namespace Olvex::Testing {

// Makes the next battle an invasion. If the player has no squad, he founds one, and another squad sends the invader
// through the local service.
Engine::Routine ChooseInvasion(Zub::Service::InvadeType invader);

} // namespace Olvex::Testing
