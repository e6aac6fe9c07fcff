// A camera that circles its target at a distance.
#pragma once

#include <limits>

#include "engine/math/Quaternion.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/MinMax.h"

namespace Olvex::Framework {

class CameraLimit;

// Other code controls its angles. At the start it takes the angles from its position, but keeps the set radius.
class OrbitCamera : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> target;
    MinMax radiusLimit{1, 10};
    MinMax aroundLimit{std::numeric_limits<float>::lowest(), std::numeric_limits<float>::max()};
    MinMax pitchLimit{0, 90};
    Engine::Vector3 offset; // of the camera, in its own space

    // Each value is limited to its range. Angles aren't wrapped.
    float aroundAngle() const { return aroundAngle_; }
    float pitchAngle() const { return pitchAngle_; }
    float radius() const { return radius_; }
    void setAroundAngle(float angle) { aroundAngle_ = aroundLimit.Clamp(angle); }
    void setPitchAngle(float angle) { pitchAngle_ = pitchLimit.Clamp(angle); }
    void setRadius(float radius) { radius_ = radiusLimit.Clamp(radius); }

    void LookAt(Engine::Object* newTarget); // keeps the camera's position; clears the offset
    void Reset(float aroundAngle, float pitchAngle);
    void RotateAround(float delta) { setAroundAngle(aroundAngle_ + delta); }
    void RotatePitch(float delta) { setPitchAngle(pitchAngle_ + delta); }
    void Rotate(float deltaAround, float deltaPitch) { Reset(aroundAngle_ + deltaAround, pitchAngle_ + deltaPitch); }

    void Calculate(Engine::Vector3& position, Engine::Quaternion& rotation) const; // only with a target

    void Started() override;
    void LateStep() override;

protected:
    void GetReferences() override;

private:
    Engine::Ref<CameraLimit> limit_; // only the first one on the object
    Engine::Vector3 prePosition_;
    float aroundAngle_ = 0;
    float pitchAngle_ = 0;
    float radius_ = 5;
};

} // namespace Olvex::Framework
