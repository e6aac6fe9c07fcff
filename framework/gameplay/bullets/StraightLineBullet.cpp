#include "framework/gameplay/bullets/StraightLineBullet.h"

#include "engine/physics/Body.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "framework/ui/pages/PauseMenu.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

float StraightLineBullet::damage() const {
    // A bullet from the pool is still dead, and still has the distance of its last flight.
    if (damageFallOf <= 0 || isDead()) return Bullet::damage();
    return std::max(Bullet::damage() - damageFallOf * travelledDistance_, minDamage);
}

float StraightLineBullet::deltaTime() const { return realTime ? Time::realFrameTime() : Time::frameTime(); }

bool StraightLineBullet::movesItself() const { return !physicsBody() || physicsBody()->kinematic(); }

void StraightLineBullet::StartJourney() {
    Bullet::StartJourney();
    time_ = 0;
    travelledDistance_ = length;
    lastWayWatch_.End();
    startY_ = place().position().y;
    heading_ = MathHelper::HorizontalDirectionNormalized(Vector3::Zero, direction);
    const bool arcs = gravity != 0 && movesItself();
    const float elevation = arcs ? std::atan2(direction.y, MathHelper::HorizontalMagnitude(direction)) : 0;
    verticalSpeed_ = speed * std::sin(elevation);
    horizontalSpeed_ = speed * std::cos(elevation);
}

void StraightLineBullet::FrameStep() {
    if (PauseMenu::holdsTime()) return;
    if (!isDead()) FlyToRange();
    Bullet::FrameStep(); // also when dead, since some kinds of bullets stay for a while
}

// Physics reports what the bullet has touched only in its next step, so the bullet stays at its range until then.
void StraightLineBullet::FlyToRange() {
    if (!lastWayWatch_.isEnabled()) {
        Fly();
        if (isAtRange()) lastWayWatch_.Begin(collider() && movesItself() ? Time::physicsStep() : 0);
    }
    if (lastWayWatch_.isEnabledAndOver()) OnDie(nullptr);
}

void StraightLineBullet::Fly() {
    const float seconds = deltaTime();
    const float step = horizontalSpeed_ * seconds;
    travelledDistance_ += step;
    if (movesItself()) gravity != 0 ? FollowArc(step, seconds) : place().Move(direction * step);
    if (place().forward() != direction) place().setForward(direction); // setForward is slow; few bullets turn
}

void StraightLineBullet::FollowArc(float step, float seconds) {
    time_ += seconds;
    const Vector3 from = place().position();
    Vector3 to = from + heading_ * step;
    to.y = startY_ + time_ * (0.5f * gravity * time_ + verticalSpeed_);
    place().setPosition(to);
    direction = Vector3::RotateTowards(direction, (to - from).normalized(), rotationFactor * Math::DegreesPerRadian, 0);
}

} // namespace Olvex::Framework::Weapons
