// Fades the panels of the card pool in and out. Each panel needs a Fading and a FadingCanvas.
#pragma once

#include "engine/base/Ref.h"
#include "engine/objects/Routine.h"

namespace Engine {
class Object;
}

namespace Olvex::Game {

void FadeIn(Engine::Object& panel);
// Fades the panel out, and deactivates it `rest` seconds after the fade.
Engine::Routine FadeAway(Engine::Ref<Engine::Object> panel, float rest);

} // namespace Olvex::Game
