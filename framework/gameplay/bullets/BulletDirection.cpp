/*
 * Samples the object's position at intervals and turns it to face the way it has moved since the
 * last sample.
 */
#include "framework/gameplay/bullets/BulletDirection.h"

#include "engine/objects/Place.h"
#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Framework::Weapons {

namespace {
constexpr float FirstInterval = 0.01f;
}

void BulletDirection::Enabled() {
    lastPosition_ = place().position();
    intervalWatch_.Begin(FirstInterval);
}

void BulletDirection::FrameStep() {
    if (!bullet || bullet->isDestroyed() || !intervalWatch_.isOver()) return;
    intervalWatch_.Begin(updateInterval, bullet->realTime);
    const Engine::Vector3 position = place().position();
    // Without movement there is no direction to face, so the old one stays.
    if (position != lastPosition_) place().setForward(position - lastPosition_);
    lastPosition_ = position;
}

} // namespace Olvex::Framework::Weapons
