// A bullet that finds its hits with rays instead of a collider.
#pragma once

#include "framework/gameplay/bullets/StraightLineBullet.h"

namespace Engine {
struct RayHit;
}

namespace Olvex::Framework::Weapons {

// In each frame casts a ray along the distance flown, and hits the first object on its layers, also on its own side.
class RaycastBullet : public StraightLineBullet {
public:
    void FrameStep() override;

private:
    void Hit(Engine::RayHit found, float overshoot);
};

} // namespace Olvex::Framework::Weapons
