/*
 * Works out a lead as the enemy's velocity times a number of seconds. For fast projectiles that is
 * the time of flight, for slow ones an estimate from the horizontal distance alone.
 */
#include "game/battle/ai/AimLead.h"

#include <algorithm>

#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Game {

using Engine::Vector3;

namespace {

constexpr float FastestEnemy = 10;   // metres a second; who is faster is not led at all
constexpr float SlowProjectile = 25; // metres a second, at most
constexpr float LongestFlight = 50;  // metres

float SecondsAhead(const Actor& shooter, const Vector3& point, float bulletSpeed) {
    if (bulletSpeed > SlowProjectile) {
        const float flight = (point - shooter.GetTargetPosition(Framework::HitBone::Chest)).length();
        // Beyond 50 metres the lead stops growing: at 80 metres and a speed of 100 it is 0.5
        // seconds, not 0.8.
        return std::min(flight, LongestFlight) / bulletSpeed;
    }
    const float distance = Framework::MathHelper::HorizontalDistance(shooter.place().position(), point);
    // 15 metres give half a second, and 30 or more give a whole one.
    return std::min(distance / AimLead::MaxVelocityDistance, 1.0f);
}

} // namespace

Vector3 AimLead::GetOffset(const Actor& shooter, const Actor& enemy, const Actor::ActorTarget& target,
                           float bulletSpeed) {
    const Vector3 velocity = enemy.velocity();
    // Must come first: a speed of zero or less would otherwise pass for a slow projectile and get
    // a lead.
    if (bulletSpeed <= 0 || velocity.length() > FastestEnemy) return Vector3::Zero;
    return velocity * SecondsAhead(shooter, target.position(), bulletSpeed);
}

} // namespace Olvex::Game
