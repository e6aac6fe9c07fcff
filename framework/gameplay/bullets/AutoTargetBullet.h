// A bullet that steers towards its target.
#pragma once

#include "framework/core/values/MinMax.h"
#include "framework/gameplay/bullets/StraightLineBullet.h"

namespace Olvex::Framework::Weapons {

// The nearer the target, the faster it turns.
class AutoTargetBullet : public StraightLineBullet {
public:
    bool weaponTarget = false;      // follow the weapon's present target instead of the one at the time of the shot
    MinMax rotationSpeed{0.1f, 1};  // radians a second: `min` far from the target, `max` near it
    MinMax rotationDistance{5, 40}; // metres to the target: up to `min` is near, from `max` on is far
    bool x = true;                  // the axes along which it steers
    bool y = true;
    bool z = true;

    void FrameStep() override;

private:
    Engine::Vector3 aimPoint() const;
    void Steer();
};

} // namespace Olvex::Framework::Weapons
