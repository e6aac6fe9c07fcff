/*
 * Hands the weapon a target from among the enemies' aim points in each frame, or clears it. Assist
 * first renews the cone from the muzzle, then tests the point kept from before, and searches the
 * lists of actors only if that one fails. IsInRange measures against the stored cone, so its
 * answer is only as fresh as the last call of Assist.
 */
#include "game/battle/actors/weapons/aids/WeaponTargetPicker.h"

#include "framework/core/values/MathHelper.h"
#include "framework/core/values/MinMax.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Game {

using namespace Engine;

void WeaponTargetPicker::Started() {
    weapon_ = Find<Framework::Weapons::Weapon>();
    lerp.before = lerp.after = WrapMode::ClampForever;
}

bool WeaponTargetPicker::IsInRange(const Vector3& point) const {
    const Vector3 way = point - spawnPosition_;
    const float distance = Framework::MathHelper::HorizontalMagnitude(way);
    if (distance > maxDistance || distance < minDistance) return false;
    const float angle = Vector3::Angle(way, forward_);
    const float share = Framework::MinMax{minDistance, maxDistance}.InverseLerp(distance);
    // The limit narrows with distance: with angles of 10 and 1 and a curve value of 0.5 it is 5.5
    // degrees.
    return angle < maxAngle && angle <= Math::Lerp(maxAngle, minAngle, lerp.at(share));
}

void WeaponTargetPicker::FrameStep() {
    if (!ActorManager::mainPlayer()) return;
    // Dropping the point when the fire stops makes the next burst search afresh.
    alwaysAsist || weapon_->isFiring() ? Assist() : aimPoint_.reset();
    weapon_->target = aimPoint_ ? std::optional(aimPoint_->position()) : std::nullopt;
}

void WeaponTargetPicker::Assist() {
    forward_ = weapon_->spawnDirection();
    spawnPosition_ = weapon_->spawnPosition();
    if (aimPoint_ && aimPoint_->actor && !aimPoint_->actor->isDead() && IsInRange(aimPoint_->position())) return;
    aimPoint_.reset();
    Search(ActorManager::Enemies());
    if (!aimPoint_) Search(ActorManager::EnemyFriends());
}

void WeaponTargetPicker::Search(const ActorManager::Actors& actors) {
    for (const Ref<Actor>& actor : ActorManager::Alive(actors)) {
        const auto found = std::ranges::find_if(
            actor->targets, [this](const Actor::ActorTarget& point) { return IsInRange(point.position()); });
        if (found == actor->targets.end()) continue;
        // The loop goes on after a match, so a later actor in the list replaces an earlier one.
        aimPoint_ = *found;
        aimPoint_->actor = actor;
    }
}

} // namespace Olvex::Game
