#include "framework/gameplay/bullets/RaycastBullet.h"

#include "engine/objects/Place.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "framework/core/battle/PhysicsHitEventArgs.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/ui/pages/PauseMenu.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

namespace {

// Rays ignore colliders that contain their start. So each ray reaches slightly further than the bullet has flown: a
// surface right at the end would be missed in the next frame.
constexpr float Overlap = 0.001f;

} // namespace

void RaycastBullet::FrameStep() {
    if (PauseMenu::holdsTime() || isDead()) return;
    const Vector3 from = place().position();
    Fly();
    const Vector3 to = place().position();
    if (const auto found = Physics::CastLine(from, to + (to - from).normalized() * Overlap, layerMask)) {
        return Hit(*found, Vector3::Distance(from, to) - found->distance);
    }
    if (isAtRange()) OnDie(nullptr);
    Bullet::FrameStep();
}

// Moves the bullet back to the point of the hit, so that explosion and damage don't depend on the frame rate.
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
