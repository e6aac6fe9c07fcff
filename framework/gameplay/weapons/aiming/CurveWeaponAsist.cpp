/*
 * Gives a throwing weapon its target and throw angle while it fires. The weapon's fire events
 * switch the component on and off, and each physics step in between follows the holder's view
 * again.
 */
#include "framework/gameplay/weapons/aiming/CurveWeaponAsist.h"

#include "engine/math/Ray.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

namespace {

// In metres. If the point in sight is nearer than Near, or there is none, the weapon throws straight ahead instead.
constexpr float Near = 10;
constexpr float ShortestThrow = 3;
constexpr float BlindThrow = 50;

} // namespace

void CurveWeaponAsist::Created() {
    // Comes before the base class's Created because HookEvents needs the weapon.
    weapon_ = &object().Need<Weapon>();
    weapon_->throwCurveProjectilesOnTarget = true;
    DynamicBehaviour::Created();
}

void CurveWeaponAsist::Started() { setEnabled(weapon_->isFiring()); }

void CurveWeaponAsist::HookEvents() {
    DynamicBehaviour::HookEvents();
    weapon_->fireStarted.Add(this, &CurveWeaponAsist::HandleFireStarted);
    weapon_->fireStoped.Add(this, &CurveWeaponAsist::HandleFireStopped);
}

void CurveWeaponAsist::HandleFireStarted(Weapon&) {
    setEnabled(true);
    // Sets a target at once instead of waiting for the next physics step.
    UpdateTarget();
}

void CurveWeaponAsist::UpdateTarget() {
    const Place& eye = aimDirection->place();
    const auto seen = Physics::CastRay(Ray(eye.position(), eye.forward()), maxDistance, layers, Triggers::Ignored);
    if (seen && seen->distance >= Near) {
        weapon_->target = seen->point;
    } else {
        // An obstacle at 6 gives 6, one at 2 gives 3, and a free view gives 50.
        const Vector3 ahead = place().forward() * (seen ? std::max(seen->distance, ShortestThrow) : BlindThrow);
        weapon_->target = place().position() + Vector3(ahead.x, 0, ahead.z);
    }
    // A muzzle that points down counts as level. With both limits at 45, the angle is 45 whatever
    // the muzzle does.
    const float elevation = std::max(MathHelper::VerticalAngle(weapon_->spawnDirection()), 0.0f);
    weapon_->selectedProjectile().curveParams.throwAngle = Math::Clamp(elevation, minAngle, maxAngle);
}

} // namespace Olvex::Framework::Weapons
