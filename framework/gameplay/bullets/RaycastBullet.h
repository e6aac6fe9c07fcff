// A bullet without a body.
#pragma once

#include "framework/gameplay/bullets/StraightLineBullet.h"

namespace Engine {
struct RayHit;
}

namespace Olvex::Framework::Weapons {

// Casts a ray along the way that it has come in each frame, and hits the first thing on its layers, of whichever side.
class RaycastBullet : public StraightLineBullet {
public:
    void FrameStep() override;

private:
    void Hit(Engine::RayHit found, float overshoot);
};

} // namespace Olvex::Framework::Weapons
