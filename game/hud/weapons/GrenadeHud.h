// Marks the grenades that lie on the ground.
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "framework/core/values/MinMax.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Game {

class GrenadeBullet;

// Follows a grenade on the screen until it explodes. If the grenade is outside the screen, the sign is at the nearest
// edge. Positions count from the right edge, so the parent must be mirrored.
class GrenadeIndicator : public Engine::Component {
public:
    Framework::MinMax distance; // metres from the camera at which the sign has its largest and its smallest size
    Framework::MinMax size;     // half the sign's size, as a share of the screen
    Framework::MinMax offset;   // how far above the grenade, as a share of the screen's height
    Engine::Ref<Engine::CanvasRect> panel;

    void Mark(GrenadeBullet& bullet); // activates the object

    void FrameStep() override;

private:
    Engine::Ref<GrenadeBullet> bullet_;
};

// Marks all grenades of the enemy, and those of the player's side that lie near the camera.
class GrenadeHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab; // a template with a GrenadeIndicator

    void Created() override;

private:
    void OnGrenadeGrounded(GrenadeBullet& grenade);
    GrenadeIndicator& FreeIndicator();

    std::vector<Engine::Ref<GrenadeIndicator>> indicators_;
};

} // namespace Olvex::Game
