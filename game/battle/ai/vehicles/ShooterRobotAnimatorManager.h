// The parameters of the robot's animator, and what its clips call.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/battle/AnimatorManager.h"

namespace Olvex::Game {

class MinigunRotator;
class ShooterRobot;
class SoundList;

// Belongs on the model, below the robot and beside its sound list. The animator's second layer has the gun's recoil.
class ShooterRobotAnimatorManager : public Framework::AnimatorManager {
public:
    using Trigger = Engine::Ref<Framework::TriggerParameter>;
    using Boolean = Engine::Ref<Framework::BooleanParameter>;

    Engine::Ref<Engine::Object> shake; // activated by each stamping step of the opponent's robot
    Engine::Ref<MinigunRotator> gunRotator;
    float walkSpeed = 2; // metres a second of its walking clip at a pace of 1

    // ---- Its parameters, which exist once it has been created ----

    Trigger exit;  // it has landed
    Trigger enter; // it unfolds
    Boolean walk;
    Engine::Ref<Framework::FloatParameter> angle; // its way: 0 to 360 degrees to the left of where it faces
    Boolean fire;
    Trigger rocket;
    Trigger dead;
    Trigger reset;

    void Rewind(); // resets the animator for its next life

    // ---- For its clips ----

    void RStart();
    void RWalk(); // each step that follows another one makes the sound of a stamp
    void RGround();
    void RShake();
    void RocketStart();
    void FireRocket();
    void RDead();

    void FrameStep() override;

protected:
    void GetReferences() override;
    void CreateParameters() override;

private:
    void KeepPace();

    Engine::Ref<SoundList> soundList_;
    Engine::Ref<ShooterRobot> robot_;
    Framework::TimeWatch walkWatch_;   // so that two clips that fade into each other make only one step
    Framework::TimeWatch groundWatch_; // since the last step
    Engine::Vector3 lastPosition_;
};

} // namespace Olvex::Game
