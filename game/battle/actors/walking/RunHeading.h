// Turns a moving figure's body the way it goes.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Engine {
class Animator;
}

namespace Olvex::Game {

// A walker's object always faces the enemy. Its animator has the direction of its way in "Angle". A running figure
// turns its whole body there, by the share in "HeadingW". A walking one keeps its aim and turns only its legs, by the
// share in "StepsW". It steps backwards if that is the smaller turn, and at the "Pace" at which its feet don't slide.
// One that is introduced before the battle turns its back to the enemy, by the share in "AboutW".
class RunHeading : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root; // of the skeleton
    Engine::Ref<Engine::Object> hips;
    Engine::Ref<Engine::Object> chest; // on the hips
    float turnSpeed = 1080;            // degrees a second; without a limit it would flip where the angle passes 180
    float walkSpeed = 1.36f;           // metres a second of the walking clip at a pace of 1

    void Created() override;
    void Enabled() override;
    void LateStep() override;

private:
    void Turn(float yaw);
    void Step(float angle, float share);
    void TurnLegs(float yaw);

    Engine::Ref<Engine::Animator> animator_;
    float yaw_ = 0;
    float legsYaw_ = 0;
    bool stepsBack_ = false;
    Engine::Vector3 lastPosition_;
};

} // namespace Olvex::Game
