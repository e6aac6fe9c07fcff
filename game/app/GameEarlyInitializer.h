// A component of the first scene for early initialisation. This build has nothing to initialise.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class GameEarlyInitializer : public Engine::Component {};

} // namespace Olvex::Game
