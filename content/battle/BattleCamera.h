// The cameras of a map.
#pragma once

#include "engine/picture/Camera.h"

namespace Olvex::Content {

// The main camera, with all that steers it from the intro to the kill zoom.
Engine::Camera& BuildBattleCamera();

// The child "BattlePreviewCamera" of the director, with the paths of the intro.
void AddPreviewCamera(Engine::Object& director);

} // namespace Olvex::Content
