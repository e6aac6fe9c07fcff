// Drives a vehicle on wheels, and moves the wheels' meshes.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Wheel;
}

namespace Olvex::Game {

class VehicleLocomotion;

// Passes the controls of its VehicleLocomotion to the wheels; the physics do the rest.
class VehicleController : public Engine::Component {
public:
    struct AxleInfo {
        Engine::Ref<Engine::Wheel> leftWheel;
        Engine::Ref<Engine::Wheel> rightWheel;
        bool motor = false; // its wheels drive and brake
        bool steering = false;
    };

    std::vector<AxleInfo> axleInfos;
    float maxMotorTorque = 400; // newton metres on each wheel
    float breakTorque = 100;
    float maxSteeringAngle = 30;              // degrees
    Engine::Ref<Engine::Object> centerOfMass; // a child; may be none

    void Started() override;
    void PhysicsStep() override;

private:
    Engine::Ref<VehicleLocomotion> locomotion_;
};

// Moves the mesh of a wheel with the wheel.
class VehicleWheelVisual : public Engine::Component {
public:
    Engine::Ref<Engine::Wheel> wheel;
    float rotationSmoothing = 150; // degrees a second, at most

    void PhysicsStep() override;
};

} // namespace Olvex::Game
