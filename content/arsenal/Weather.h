// Rain with lightning.
#pragma once

#include "engine/picture/Environment.h"
#include "framework/presentation/effects/rain/RainController.h"

namespace Olvex::Content::Arsenal {

// An object "Rain", which begins dry. While it rains, drops fall before the main camera and run across the screen,
// surfaces shine, and sun, sky and fog are dull but for the lightning.
Framework::Effects::RainController& MakeRain(Engine::Environment& surroundings); // with the sun below them

} // namespace Olvex::Content::Arsenal
