// Warns of grenades that have landed.
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "framework/core/values/MinMax.h"

namespace Engine {
class CanvasRect;
}

namespace Olvex::Game {

class GrenadeBullet;

// Stands over one until it goes off, or at the edge of the screen that is nearest to it. It counts from the right edge
// of its parent, which therefore has to be mirrored.
class GrenadeIndicator : public Engine::Component {
public:
    Framework::MinMax distance; // metres from the camera, over which it goes from its largest to its smallest
    Framework::MinMax size;     // half of it, as a share of the screen
    Framework::MinMax offset;   // upwards, as a share of the screen's height
    Engine::Ref<Engine::CanvasRect> panel;

    void Mark(GrenadeBullet& bullet); // and switches its object on

    void FrameStep() override;

private:
    Engine::Ref<GrenadeBullet> bullet_;
};

// Marks all of the enemy's, and the others when they lie near.
class GrenadeHud : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab; // with a GrenadeIndicator

    void Created() override;

private:
    void OnGrenadeGrounded(GrenadeBullet& grenade);
    GrenadeIndicator& FreeIndicator();

    std::vector<Engine::Ref<GrenadeIndicator>> indicators_;
};

} // namespace Olvex::Game
