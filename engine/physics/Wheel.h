// A wheel of a vehicle.
#pragma once

#include "engine/base/Transient.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace Engine {

// Carries, steers and drives the body on its object or above. Its object is where the wheel hangs free; the ground
// pushes the wheel up from there.
class Wheel : public Component {
public:
    float radius = 0.5f;
    float travel = 0.3f;   // metres that it can be pushed up
    float steerAngle = 0;  // degrees to the right
    float motorTorque = 0; // newton metres, forward when above 0
    float brakeTorque = 0;

    Vector3 position() const; // of the wheel's centre
    Quaternion rotation() const;

    void Enabled() override;
    void Disabled() override;

private:
    friend class Vehicle;

    Transient<float> raised_; // by the ground, in metres
    Transient<float> rolled_; // degrees
};

} // namespace Engine
