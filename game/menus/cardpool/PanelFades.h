// How the panels of the card pool come and go. Each has a Fading, and a FadingCanvas.
#pragma once

#include "engine/base/Ref.h"
#include "engine/objects/Routine.h"

namespace Engine {
class Object;
}

namespace Olvex::Game {

void FadeIn(Engine::Object& panel);
Engine::Routine FadeAway(Engine::Ref<Engine::Object> panel, float rest); // switched off so many seconds after the fade

} // namespace Olvex::Game
