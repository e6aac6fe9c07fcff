// Steers a vehicle along a path.
#pragma once

#include <vector>

#include "engine/math/Math.h"
#include "engine/math/Vector3.h"
#include "game/battle/actors/machines/ObjectLocomotion.h"

namespace Olvex::Game {

class VehicleInput;

// Only sets the controls: a TankController or a VehicleController turns them into motion. The path is set directly, or
// found to the destination of the VehicleInput. Figures on foot walk round a vehicle that has arrived.
class VehicleLocomotion : public ObjectLocomotion {
public:
    float minTorque = 0.5f;      // 0 to 1; used when the next point lies far to the side
    float maxPlaneDistance = 10; // metres to the side that count as far
    float rotateDistance = 2;    // metres from a point on the way at which it counts as passed
    float stopDistance = 1;      // metres from the last point at which it counts as reached
    // Metres. Points farther away are steered for as if they were this near, or vehicles that turn fast would swerve.
    float lookAhead = Engine::Math::Infinity;

    VehicleInput& input() const { return *input_; } // of the same object

    // ---- The path ----
    void SetPath(std::vector<Engine::Vector3> points);                    // an empty path stops it
    void SetPath(const std::vector<Engine::Ref<Engine::Object>>& points); // an empty path changes nothing
    void AdPathPoint(const Engine::Vector3& point);
    const Engine::Vector3& destination() const { return destination_; } // the point that it drives to now
    bool isMoving() const override { return next_ < path_.size(); }

    // ---- The controls ----
    bool brake = false;
    float torque() const { return torque_; } // -1 to 1, like steeringAngle
    void setTorque(float torque);
    float steeringAngle() const { return steeringAngle_; }
    void setSteeringAngle(float share);
    float GetTorque(float sidewaysDistance) const;

    void Created() override;
    void FrameStep() override;
    void Disabled() override; // its next life begins without a path

private:
    void OnDestinationChanged();
    Engine::Routine FindPath();
    void Halt();
    void SetCarving(bool carving) const;

    Engine::Ref<VehicleInput> input_;
    std::vector<Engine::Vector3> path_;
    size_t next_ = 0;
    Engine::Vector3 destination_;
    float torque_ = 0;
    float steeringAngle_ = 0;
};

} // namespace Olvex::Game
