// A bullet that steers.
#pragma once

#include "framework/core/values/MinMax.h"
#include "framework/gameplay/bullets/StraightLineBullet.h"

namespace Olvex::Framework::Weapons {

// Turns towards its target, the faster the nearer it is.
class AutoTargetBullet : public StraightLineBullet {
public:
    bool weaponTarget = false;      // follows where its weapon aims now, not where it aimed at the shot
    MinMax rotationSpeed{0.1f, 1};  // radians a second, from far to near
    MinMax rotationDistance{5, 40}; // what is near and far
    bool x = true;                  // along which axes it steers
    bool y = true;
    bool z = true;

    void FrameStep() override;

private:
    Engine::Vector3 aimPoint() const;
    void Steer();
};

} // namespace Olvex::Framework::Weapons
