/*
 * Derives the camera's pose from two angles, a radius and the target's position, anew in each
 * LateStep. LookAt works the other way round and reads angles and radius from where the camera
 * stands.
 */
#include "framework/gameplay/cameras/OrbitCamera.h"

#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/cameras/CameraLimit.h"

namespace Olvex::Framework {

using Engine::Quaternion;
using Engine::Vector3;

void OrbitCamera::GetReferences() {
    DynamicBehaviour::GetReferences();
    limit_ = Find<CameraLimit>();
}

void OrbitCamera::Started() {
    prePosition_ = place().position();
    if (!target) return;
    // LookAt replaces the radius with the measured distance, so the preset one is kept here and
    // put back afterwards.
    const float presetRadius = radius_;
    LookAt(target.get());
    setRadius(presetRadius);
    LateStep();
}

void OrbitCamera::LookAt(Engine::Object* newTarget) {
    if (!newTarget) return;
    target = newTarget;
    offset = Vector3::Zero;
    const Vector3 center = target->place().position();
    setRadius(Vector3::Distance(center, place().position()));
    place().LookAt(center);
    const Vector3 angles = place().eulerAngles();
    // A camera tilted 10 degrees upwards may report 350. Brought to -10, the default pitch limit
    // makes it 0; left at 350 it would become 90.
    Reset(angles.y, MathHelper::ClampAngle180(angles.x));
}

void OrbitCamera::Reset(float aroundAngle, float pitchAngle) {
    setAroundAngle(aroundAngle);
    setPitchAngle(pitchAngle);
}

void OrbitCamera::Calculate(Vector3& position, Quaternion& rotation) const {
    rotation = Quaternion::Euler(pitchAngle_, aroundAngle_, 0);
    position = target->place().position() + rotation * (offset + Vector3::Back * radius_);
}

void OrbitCamera::LateStep() {
    if (!target) return;
    Vector3 position;
    Quaternion rotation;
    Calculate(position, rotation);
    if (limit_) limit_->ApplyLimit(position, prePosition_);
    place().Set(position, rotation);
    prePosition_ = position;
}

} // namespace Olvex::Framework
