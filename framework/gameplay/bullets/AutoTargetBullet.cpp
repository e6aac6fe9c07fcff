/*
 * Turns the flight direction towards an aim point, by a limited angle in each frame, and leaves
 * the movement itself to the base class. Steering comes first, so the same frame already flies
 * along the new direction.
 */
#include "framework/gameplay/bullets/AutoTargetBullet.h"

#include "engine/objects/Place.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/ui/pages/PauseMenu.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

namespace {
constexpr float Ahead = 100; // metres; how far ahead it aims if there is no target
}

void AutoTargetBullet::FrameStep() {
    if (!PauseMenu::holdsTime() && !isDead()) Steer();
    StraightLineBullet::FrameStep();
}

Vector3 AutoTargetBullet::aimPoint() const {
    if (weaponTarget && shooter() && shooter()->target) return *shooter()->target;
    return target.value_or(place().position() + direction * Ahead);
}

void AutoTargetBullet::Steer() {
    Vector3 wanted = aimPoint() - place().position();
    const float distance = MathHelper::NormalizeAndMagnitude(wanted);
    // A locked axis keeps its present component, so the target's offset along it has no pull.
    if (!x) wanted.x = direction.x;
    if (!y) wanted.y = direction.y;
    if (!z) wanted.z = direction.z;
    // With the default ranges, a target 22.5 metres away is halfway between near and far, which
    // gives 0.55 radians a second.
    const float radians = rotationSpeed.Lerp(1 - rotationDistance.InverseLerp(distance)) * Time::frameTime();
    direction = Vector3::RotateTowards(direction, wanted, radians * Math::DegreesPerRadian, 0);
}

} // namespace Olvex::Framework::Weapons
