// The scenes in which battles are fought.
#pragma once

#include "game/state/BattleScene.h"

namespace Engine {
class Camera;
class Object;
} // namespace Engine

namespace Olvex::Content {

struct BuiltMap {
    Game::BattleScene id;
    Engine::Camera& camera;
    Engine::Object& managers; // all of them are below it
};

void RegisterMaps(); // each as a scene of its name, with the HUD

// The whole map, into the scene that is being built: scenery, covers, spawners, pools, camera and the battle's
// managers. It needs the lasting objects and a prepared battle to run. A map without a layout is an error.
BuiltMap BuildMap(Game::BattleScene map);

} // namespace Olvex::Content
