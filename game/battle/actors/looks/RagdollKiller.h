// Lets a soldier go limp when he dies.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class RagdollKiller : public Engine::Component {};

} // namespace Olvex::Game
