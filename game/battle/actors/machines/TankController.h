// Drives a vehicle on tracks, and animates its wheels and tracks.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/values/Smoothing.h"

namespace Engine {
class Body;
class Renderer;
} // namespace Engine
namespace Olvex::Framework::Modules {
class UVShift;
}

namespace Olvex::Game {

class VehicleLocomotion;

// Moves the vehicle's body as the controls of its VehicleLocomotion say. It can turn on the spot.
class TankController : public Engine::Component {
public:
    float maxSpeed = 30;       // metres a second
    float speedFactor = 3;     // smoothing while the tank drives
    float breakFactor = 3;     // the same while it brakes
    float steeringFactor = 30; // degrees a second, at most

    float speed() const { return speed_.current(); }
    Engine::Vector3 velocity() const;

    void Created() override;
    void PhysicsStep() override;
    void Disabled() override { speed_.Reset(0); }

private:
    Engine::Ref<VehicleLocomotion> locomotion_;
    Engine::Ref<Engine::Body> body_;
    Framework::LerpSmoothing speed_;
};

// A road wheel, below its tank.
class TankWheel : public Engine::Component {
public:
    Engine::Vector3 axis{1, 0, 0}; // local; the wheel turns round it
    float factor = 1;              // degrees for each metre

    void Started() override;
    void FrameStep() override;

private:
    Engine::Ref<TankController> tank_;
};

// A track, below its tank. Runs the UVShift of its object at the tank's speed.
class TankWheelMaterial : public Engine::Component {
public:
    float factor = 1;

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<TankController> tank_;
    Engine::Ref<Framework::Modules::UVShift> shift_;
    Engine::Ref<Engine::Renderer> renderer_;
    Engine::Vector2 shiftSpeed_; // the UVShift's own speed, as it was built
};

} // namespace Olvex::Game
