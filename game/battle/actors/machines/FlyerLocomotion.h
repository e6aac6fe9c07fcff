// Flies a helicopter or a drone to the destination of its input.
#pragma once

#include "framework/core/values/MinMax.h"
#include "framework/core/values/Smoothing.h"
#include "game/battle/actors/machines/ObjectLocomotion.h"

namespace Olvex::Game {

class FlyerInput;

// The unit leans in the direction of its flight. Once it has stopped, only another destination moves it.
class FlyerLocomotion : public ObjectLocomotion {
public:
    Framework::MinMax speed{1, 12}; // metres a second: the lowest while it still has to turn by 45 degrees or more
    float stopDistance = 2;         // horizontal, from the destination
    float maxSpin = 70;             // degrees that it leans at full speed

    // Smoothings.
    float rotationSmoothing = 2;
    float acceleration = 0.3f; // also of its height
    float brakeFactor = 5;

    FlyerInput& input() const { return *input_; } // of the same object
    const Engine::Vector3& velocity() const { return velocity_; }
    bool isMoving() const override { return isMoving_; }

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    void OnDestinationChanged(const Engine::Vector3&) { isMoving_ = true; }
    void Steer();

    Engine::Ref<FlyerInput> input_;
    bool isMoving_ = true;
    Framework::LerpSmoothing3 moveDirection_; // metres a second
    Framework::LerpSmoothingAngle yaw_;
    Framework::LerpSmoothing flyHeight_;
    Engine::Vector3 prePosition_;
    Engine::Vector3 velocity_; // measured from its positions
};

} // namespace Olvex::Game
