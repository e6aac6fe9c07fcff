// Turns a moving figure's body the way it goes.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Engine {
class Animator;
}

namespace Olvex::Game {

// A walker's object faces the enemy wherever it goes. Its animator has the way in "Angle". Who runs turns with his
// whole body, by the share in "HeadingW"; who walks keeps his aim, and turns only his legs, by the share in "StepsW".
// He steps backwards when that is nearer, and at the "Pace" at which his feet don't slide.
class RunHeading : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root; // of the skeleton
    Engine::Ref<Engine::Object> hips;
    Engine::Ref<Engine::Object> chest; // on the hips
    float turnSpeed = 1080;            // degrees a second at most, or it would flip where the angle passes 180
    float walkSpeed = 1.36f;           // metres a second that the clip makes at a pace of 1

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
