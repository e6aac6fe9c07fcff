/*
 * Measures in each physics step how far the beam reaches, then places the line's end and the laser
 * point at the same local position so that they meet.
 */
#include "framework/gameplay/weapons/aiming/WeaponLaser.h"

#include "engine/math/Ray.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

namespace {
constexpr float ShortestLine = 0.1f;
}

void WeaponLaser::Created() {
    line_ = Find<LineRenderer>();
    weapon_ = Find<Weapon>();
}

void WeaponLaser::PhysicsStep() {
    if (!weapon_) return;
    const std::optional<float> distance = AimDistance();
    const Vector3 end(0, 0, distance ? std::max(*distance, ShortestLine) : range);
    if (line_) line_->setPoint(1, end);
    if (!laserPoint) return;
    laserPoint->setActive(distance.has_value());
    if (!distance) return;
    laserPoint->place().setLocalPosition(end);
    // With the default values, a hit at 50 gives a scale of 0.55.
    laserPoint->place().setLocalScale(Vector3::One * Math::Lerp(minPointScale, maxPointScale, end.z / range));
}

std::optional<float> WeaponLaser::AimDistance() const {
    // A target takes the place of the ray, so obstacles before it don't shorten the beam, and the
    // distance may exceed the range.
    if (weapon_->target) return Vector3::Distance(place().position(), *weapon_->target);
    const auto seen = Physics::CastRay(Ray(place().position(), place().forward()), range, layers, Triggers::Ignored);
    return seen ? std::optional(seen->distance) : std::nullopt;
}

} // namespace Olvex::Framework::Weapons
