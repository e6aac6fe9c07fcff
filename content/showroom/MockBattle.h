// A battle that is only acted, and never ends: twenty figures and five machines in a map. Nobody is hurt.
#pragma once

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "game/state/BattleScene.h"

namespace Olvex::Content::MockBattle {

// The map's scenery with covers and nobody in it.
Engine::Object& BuildField(Game::BattleScene map);

// The main camera, with the lens of a battle's.
Engine::Camera& MakeCamera();

// The same with the battle, and a camera that looks over the commander's shoulder.
Engine::Object& Build(Game::BattleScene map);

} // namespace Olvex::Content::MockBattle
