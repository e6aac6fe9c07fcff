// The place in the first scene for what has to be set up before all else. This build needs nothing.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class GameEarlyInitializer : public Engine::Component {};

} // namespace Olvex::Game
