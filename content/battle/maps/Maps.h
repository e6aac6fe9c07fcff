// The scenes in which battles are fought.
#pragma once

#include "game/state/BattleScene.h"

namespace Olvex::Content {

void RegisterMaps(); // each as a scene of its name

// The whole map, into the scene that is being built: scenery, covers, spawners, pools, camera and the battle's
// managers. It needs the lasting objects and a prepared battle to run. A map without a layout is an error.
void BuildMap(Game::BattleScene map);

} // namespace Olvex::Content
