// Rain with lightning, and snow.
#pragma once

#include "engine/picture/Environment.h"
#include "framework/presentation/effects/rain/RainController.h"
#include "game/presentation/surroundings/Weather.h"

namespace Olvex::Content::Arsenal {

// Both take the surroundings with the sun below them.

// An object "Rain", which begins dry. While it rains, drops fall before the main camera, surfaces shine, and sun, sky
// and fog are dull but for the lightning. On the lens, drops also run across the screen and all that is on it.
Framework::Effects::RainController& MakeRain(Engine::Environment& surroundings, bool onLens);

// An object "Snow", which begins with a weight of 0: some flakes are always in the air. The fog lies over the scene and
// behind all other canvases.
Game::SnowController& MakeSnow(Engine::Environment& surroundings);

} // namespace Olvex::Content::Arsenal
