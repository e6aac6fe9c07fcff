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
    Engine::Object& managers; // the parent object of all managers
};

void RegisterMaps(); // registers a scene for each map, with its HUD

// Builds the whole map in the current scene: scenery, covers, spawners, pools, camera and managers. To run, it needs
// the lasting objects and a prepared battle. Throws if the map has no layout.
BuiltMap BuildMap(Game::BattleScene map);

} // namespace Olvex::Content
