/*
 * Aiming aids that read a weapon's target at every step and move or redraw something to match it.
 * The laser and the ground indicator do so in the physics step, the rocket's marker and the
 * grenade's arc in the frame step. None of them chooses a target. Without one the laser points
 * straight ahead, and the others get no new position.
 */
#include "game/battle/actors/weapons/aids/Sights.h"

#include "engine/math/Ray.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/app/Global.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/looks/RocketDirectionalTarget.h"
#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework;

using Framework::Weapons::Weapon;

namespace {

constexpr float Reach = 100; // metres; the length of the rays that look for a hit
// Where the rocket's marker is spawned; it stays there until setTarget gives it a place.
constexpr Vector3 OutOfSight(-1000, 0, 0);

} // namespace

// ---- The laser ----

void LaserSight::ValuesEdited() {
    if (!weapon) weapon = object().FindAbove<Weapon>();
}

void LaserSight::Created() { line_ = Find<LineRenderer>(); }

void LaserSight::PhysicsStep() {
    const Vector3 origin = place().position();
    const Vector3 way = weapon->target ? (*weapon->target + targetOffset - origin).normalized() : place().forward();
    // The mask belongs to the projectile selected at this moment, so the line can end elsewhere
    // after a change of projectile, even if nothing has moved.
    const auto found = Physics::CastRay(Ray(origin, way), Reach, weapon->selectedProjectile().layerMask);
    place().setRotation(Quaternion::LookRotation(way));
    // Given along the object's own forward axis, which has just been turned to the way, so only
    // the length matters. With a hit at 12 metres and an offset of 0.5 the line ends at 12.5;
    // without a hit it ends at 100.5.
    line_->setPoint(1, Vector3::Forward * ((found ? found->distance : Reach) + offset));
}

// ---- The rocket's marker ----

void WeaponRocketSight::ValuesEdited() {
    if (!weapon) weapon = object().FindAbove<Weapon>();
}

void WeaponRocketSight::Created() {
    const Object* marker = CacheManager::Spawn(targetPrefab.get(), OutOfSight, Quaternion::Identity);
    // Stays empty if the spawn gave nothing or the template lacks the component, which is why each
    // use of marker_ checks it first.
    if (marker) marker_ = marker->Find<RocketDirectionalTarget>();
}

void WeaponRocketSight::Enabled() {
    FrameStep(); // else the marker would appear over the last target, and glide from there
    if (marker_) marker_->Activate();
}

void WeaponRocketSight::FrameStep() {
    if (marker_ && weapon->target) marker_->setTarget(*weapon->target);
}

void WeaponRocketSight::Disabled() {
    // The marker is an object of its own and can end before this sight does; one that no longer
    // runs or is doomed is left alone.
    if (marker_ && marker_->running() && !marker_->object().doomed()) marker_->Deactivate();
}

// ---- The grenade's arc and spot ----

void GrenadeCurve::GetReferences() {
    DynamicBehaviour::GetReferences();
    line_ = Find<LineRenderer>();
}

void GrenadeCurve::FrameStep() {
    if (Global::isGamePaused || !weapon->target) return;
    Vector3 way = *weapon->target - place().position();
    // Makes `way` a unit vector in place, so this must come before `start` is worked out. The
    // length left is counted from the near end of the arc, not from the object.
    const float length = MathHelper::NormalizeAndMagnitude(way) - offset;
    const float range = weapon->selectedProjectile().range;
    const Vector3 start = place().position() + way * offset;
    // A target out of range cuts the arc short: at 31 metres, with an offset of 1 and a range of
    // 20, the length is 30 and the arc ends 20 metres beyond its start.
    const Vector3 end = range < length ? start + way * range : *weapon->target;
    Draw(start, end);
    if (!endPoint) return;
    endPoint->place().setPosition(end);
    // The share is at most 1: a length of 15 in a range of 20 gives 0.75. A range of 0 counts as a
    // full share, which avoids a division by zero.
    endPoint->sizeFactor = endPointSizeFactor.at(range > 0 ? std::min(length, range) / range : 1);
}

void GrenadeCurve::Draw(const Vector3& start, const Vector3& end) const {
    // A negative count would turn into a huge number as size_t, so it is raised to 0 first.
    const auto count = static_cast<size_t>(std::max(vertexCount, 0));
    const float top = std::max(start.y, end.y) + height;
    line_->inWorld = true;
    line_->setCount(count);
    for (size_t i = 0; i < count; ++i) {
        // Runs from 1 / count to exactly 1, so the last point lies on the end, and the first a
        // little beyond the start.
        const float share = static_cast<float>(i + 1) / static_cast<float>(count);
        Vector3 point = Vector3::Lerp(start, end, Math::SmoothStep(0, 1, share));
        // The height climbs to the top in the first half and comes down in the second. Both
        // formulas give the top at a share of 0.5, so the halves join; at 0.75 the point is
        // halfway between the end and the top.
        point.y =
            share < 0.5f ? Math::SmoothStep(start.y, top, 2 * share) : Math::SmoothStep(end.y, top, 2 - 2 * share);
        line_->setPoint(i, point);
    }
}

void GrenadeGroundIndicator::PhysicsStep() {
    if (weapon->target) {
        place().setPosition(*weapon->target);
        const float distance = MathHelper::HorizontalDistance(*weapon->target, weapon->place().position());
        place().setLocalScale(Vector3::One * (distance * sizeFactor));
    }
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const Vector3 eye = camera->place().position();
    // Looks from the camera through the object's place, to take the slope of the surface seen
    // there. If nothing is hit, the object keeps the direction it had.
    const auto found = Physics::CastRay(Ray(eye, place().position() - eye), Reach, Layers::PlayerWeapon);
    if (found) place().setForward(found->normal);
}

} // namespace Olvex::Game
