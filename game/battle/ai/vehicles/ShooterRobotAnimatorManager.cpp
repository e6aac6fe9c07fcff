/*
 * Links the robot's animator with the robot in both directions. The robot sets the parameters
 * created here, and the clips call the methods at the end, which play sounds, shake the camera and
 * pass the rocket event on to the robot. Each frame it also fits the recoil layer and the pace of
 * the walking clip to what the gun and the body really do.
 */
#include "game/battle/ai/vehicles/ShooterRobotAnimatorManager.h"

#include "engine/animation/Animator.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "framework/core/values/MinMax.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/ai/vehicles/ShooterRobot.h"
#include "game/presentation/sounds/MachineSounds.h"
#include "game/presentation/weapons/WeaponEffects.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

// Indexes in its sound list.
enum Sound { Waking = 2, Collapse, Servo, FirstStamp, LastStamp = 8, Hatch };

constexpr int RecoilLayer = 1;
constexpr MinMax Paces{0.4f, 1.2f}; // limits of the pace of its walking clip

} // namespace

void ShooterRobotAnimatorManager::GetReferences() {
    AnimatorManager::GetReferences();
    soundList_ = Find<SoundList>();
    robot_ = object().FindAbove<ShooterRobot>();
}

void ShooterRobotAnimatorManager::CreateParameters() {
    fire = &CreateBooleanParameter("Fire");
    dead = &CreateTriggerParameter("Dead");
    exit = &CreateTriggerParameter("Exit");
    enter = &CreateTriggerParameter("Enter");
    walk = &CreateBooleanParameter("Walk");
    angle = &CreateFloatParameter("Angle");
    rocket = &CreateTriggerParameter("Rocket");
    reset = &CreateTriggerParameter("Reset");
}

void ShooterRobotAnimatorManager::Rewind() {
    if (shake) shake->setActive(false); // otherwise it would shake the camera when the robot comes back from the pool
    angle->setValue(0);
    // A trigger set but not yet used would otherwise play its clip in the next life. Halt has
    // already cleared fire and walk by then.
    for (const Trigger& trigger : {dead, exit, enter, rocket}) trigger->Reset();
    reset->Set();
}

void ShooterRobotAnimatorManager::FrameStep() {
    AnimatorManager::FrameStep();
    animator().setLayerWeight(RecoilLayer, gunRotator->weigth());
    KeepPace();
}

// Slows the walking clip near walls and in turns, where the robot moves more slowly.
void ShooterRobotAnimatorManager::KeepPace() {
    // Recorded even while it stands still, so the first walking frame measures the way of one
    // frame only.
    const Engine::Vector3 before = std::exchange(lastPosition_, robot_->place().position());
    // Also avoids a division by zero while time stands still.
    if (!walk->value() || Engine::Time::frameTime() <= 0) return;
    const float speed = MathHelper::HorizontalDistance(before, lastPosition_) / Engine::Time::frameTime();
    // With a walkSpeed of 2, a speed of 1 gives 0.5, while 0.2 gives 0.1 and is raised to 0.4.
    animator().setNumber("Pace", Paces.Clamp(speed / walkSpeed));
}

// ---- For its clips ----

void ShooterRobotAnimatorManager::RStart() { soundList_->PlayOnShot(Waking); }

void ShooterRobotAnimatorManager::RDead() { soundList_->PlayOnShot(Collapse); }

void ShooterRobotAnimatorManager::RocketStart() { soundList_->PlayOnShot(Hatch); }

void ShooterRobotAnimatorManager::FireRocket() { robot_->FireRocket(); }

void ShooterRobotAnimatorManager::RWalk() {
    if (!walkWatch_.isOver()) return;
    soundList_->PlayOnShot(Servo);
    walkWatch_.Begin(0.2f);
    // Must be asked before the watch is begun again. The first step after 2 seconds of rest has
    // only the servo's sound.
    if (groundWatch_.isEnabledButNotOver()) RGround();
    groundWatch_.Begin(2);
}

void ShooterRobotAnimatorManager::RGround() {
    const Engine::Random::ForShow apart;
    // Draws from 5 to 8; the bound passed is one past the last stamp.
    soundList_->PlayOnShot(Engine::Random::Range(int{FirstStamp}, LastStamp + 1));
    RShake();
}

void ShooterRobotAnimatorManager::RShake() {
    if (!shake || robot_->object().tag() != OpponentTag) return;
    shake->setActive(false); // the object shakes the camera whenever it is activated
    shake->setActive(true);
}

} // namespace Olvex::Game
