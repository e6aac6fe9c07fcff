// A battle that is only staged: twenty figures and five machines fight on a map for ever. Nobody is hurt.
#pragma once

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "game/state/BattleScene.h"

namespace Olvex::Content::MockBattle {

// The map's scenery with its covers, but without units.
Engine::Object& BuildField(Game::BattleScene map);

// The main camera, with a battle's field of view and range.
Engine::Camera& MakeCamera();

// BuildField with the battle on it, and a camera that looks over the commander's shoulder.
Engine::Object& Build(Game::BattleScene map);

} // namespace Olvex::Content::MockBattle
