// The cameras of a battle.
#pragma once

#include "engine/picture/Camera.h"

namespace Olvex::Content {

// Makes the main camera with all components that control it, from the intro to the close-up of the last kill.
Engine::Camera& BuildBattleCamera();

// Adds a child "BattlePreviewCamera" to the BattleManager's object. This camera flies along the paths of the intro.
void AddPreviewCamera(Engine::Object& director);

} // namespace Olvex::Content
