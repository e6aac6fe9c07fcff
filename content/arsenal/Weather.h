// Rain with lightning, and snow.
#pragma once

#include "engine/picture/Environment.h"
#include "framework/presentation/effects/rain/RainController.h"
#include "game/presentation/surroundings/Weather.h"

namespace Olvex::Content::Arsenal {

// `surroundings` must have the sun as an object below it.

// Makes an object "Rain", which begins dry. While it rains, drops fall in front of the main camera, surfaces are shiny,
// and sun, sky and fog are dull except during lightning. With `onLens`, drops also run down the screen, over everything
// on it.
Framework::Effects::RainController& MakeRain(Engine::Environment& surroundings, bool onLens);

// Makes an object "Snow". Even with its initial weight of 0 there are a few flakes in the air. The white mist is drawn
// over the scene, but behind all other canvases.
Game::SnowController& MakeSnow(Engine::Environment& surroundings);

} // namespace Olvex::Content::Arsenal
