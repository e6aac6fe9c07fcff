#include "framework/gameplay/bullets/RaycastBullet.h"

#include "engine/objects/Place.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/PhysicsHitEventArgs.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

namespace {

// A ray passes what holds its beginning, so a surface at the very end of one frame's way must be found in that frame.
constexpr float Overlap = 0.001f;

} // namespace

void RaycastBullet::FrameStep() {
    if (Global::isGamePaused || isDead()) return;
    const Vector3 from = place().position();
    Fly();
    const Vector3 to = place().position();
    if (const auto found = Physics::CastLine(from, to + (to - from).normalized() * Overlap, layerMask)) {
        return Hit(*found, Vector3::Distance(from, to) - found->distance);
    }
    if (isAtRange()) OnDie(nullptr);
    Bullet::FrameStep();
}

// It goes back to where it hit: neither its blast nor its damage depends on how long the frame was.
void RaycastBullet::Hit(RayHit found, float overshoot) {
    place().setPosition(found.point);
    setTravelledDistance(travelledDistance() - overshoot);
    found.distance = travelledDistance();

    Collider& other = *found.collider;
    RaycastHitEventArgs hit(hitter(), shooter(), hitType | HitType::Raycast, source, collider());
    hit.raycastHit = found;
    Deliver(hit, other, found.point, found.normal);
    OnDie(&other);
}

} // namespace Olvex::Framework::Weapons
