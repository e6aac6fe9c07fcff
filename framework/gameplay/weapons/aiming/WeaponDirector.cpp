/*
 * Converts the way to the target into limited pitch and yaw angles, which two smoothers then
 * approach. Enabled starts the smoothers from the object's present angles, so that it turns from
 * there without a jump. Roll is reset after the turn, since setting the world angles can change
 * it.
 */
#include "framework/gameplay/weapons/aiming/WeaponDirector.h"

#include "engine/objects/Place.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

using Engine::Vector3;
using MathHelper::ClampAngle180;

namespace {
// Relies on the order of the enum: the three negative axes come last.
float SignOf(WeaponDirector::Axis axis) { return axis < WeaponDirector::Axis::NegX ? 1.0f : -1.0f; }
} // namespace

void WeaponDirector::Enabled() {
    const Vector3 angles = place().eulerAngles();
    pitch_.Reset(ClampAngle180(angles[AxisToIndex(pitchAxis)]));
    yaw_.Reset(ClampAngle180(angles[AxisToIndex(yawAxis)]));
}

void WeaponDirector::LateStep() {
    if (!weapon || !weapon->target) return;
    if (pitchEnable || yawEnable) Turn(*weapon->target - place().position());
    if (!rollEnable) return;
    Vector3 angles = place().localEulerAngles();
    angles[AxisToIndex(localRollAxis)] = 0;
    place().setLocalEulerAngles(angles);
}

void WeaponDirector::Turn(const Vector3& way) {
    Vector3 angles = place().eulerAngles();
    if (pitchEnable) {
        pitch_.target = WantedPitch(way);
        angles[AxisToIndex(pitchAxis)] = pitch_.Update(smoothing);
    }
    if (yawEnable) {
        yaw_.target = WantedYaw(way);
        angles[AxisToIndex(yawAxis)] = yaw_.Update(smoothing);
    }
    place().setEulerAngles(angles);
}

float WeaponDirector::WantedPitch(const Vector3& way) const {
    // With the default limits, a distance of 32.5 is halfway from 5 to 60 and gives a pitch of 30.
    if (pitchByDistance) return pitchLimit.Lerp(pitchDistance.InverseLerp(way.length()));
    // A target 20 degrees up gives -20 on the X axis, which the default limit cuts to -10.
    return pitchLimit.Clamp(ClampAngle180(pitchOffset - SignOf(pitchAxis) * MathHelper::VerticalAngle(way)));
}

float WeaponDirector::WantedYaw(const Vector3& way) const {
    return yawLimit.Clamp(ClampAngle180(yawOffset + SignOf(yawAxis) * MathHelper::HorizontalAngle(way)));
}

} // namespace Olvex::Framework::Weapons
