// Drives a vehicle on tracks, and what shows that it does.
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

// It puts its body where the controls of its locomotion lead, and can turn on the spot.
class TankController : public Engine::Component {
public:
    float maxSpeed = 30;       // metres a second
    float speedFactor = 3;     // smoothing while it drives
    float breakFactor = 3;     // and while it brakes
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
    Engine::Vector3 axis{1, 0, 0}; // its own
    float factor = 1;              // degrees for each metre

    void Started() override;
    void FrameStep() override;

private:
    Engine::Ref<TankController> tank_;
};

// A track, below its tank: it runs the UVShift of its object as fast as the tank goes.
class TankWheelMaterial : public Engine::Component {
public:
    float factor = 1;

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<TankController> tank_;
    Engine::Ref<Framework::Modules::UVShift> shift_;
    Engine::Ref<Engine::Renderer> renderer_;
    Engine::Vector2 shiftSpeed_; // as it was built
};

} // namespace Olvex::Game
