/*
 * Turns the skeleton's root, or only the legs, toward the way the figure goes, once the animator
 * has set the pose. Each late step first moves the root's yaw toward the weighted angle, then
 * picks the direction and pace of the steps and twists the hips.
 */
#include "game/battle/actors/walking/RunHeading.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float Sideways = 90, Leeway = 15; // degrees; beyond them he steps backwards, with some leeway
constexpr float SlowestPace = 0.5f, FastestPace = 2.2f;

} // namespace

void RunHeading::Created() { animator_ = Find<Animator>(); }

void RunHeading::Enabled() {
    Turn(0);
    legsYaw_ = 0;
    lastPosition_ = place().position();
}

void RunHeading::LateStep() {
    if (!animator_->enabled()) return; // the figure is a ragdoll
    const float angle = animator_->number("Angle");
    const float wanted = angle * animator_->number("HeadingW") + 180 * animator_->number("AboutW");
    if (wanted != yaw_) Turn(Math::DeltaAngle(0, Math::MoveTowardsAngle(yaw_, wanted, turnSpeed * Time::frameTime())));
    Step(angle, animator_->number("StepsW"));
}

void RunHeading::Turn(float yaw) {
    yaw_ = yaw;
    root->place().setLocalEulerAngles({0, yaw, 0});
}

void RunHeading::Step(float angle, float share) {
    // Stored even when there is no step, or the first one later would measure the whole distance
    // covered since.
    const Vector3 before = std::exchange(lastPosition_, place().position());
    if (share <= 0 || Time::frameTime() <= 0) {
        legsYaw_ = 0;
        return;
    }
    // Forward steps turn into backward ones beyond 105 degrees, but change back only at 75 or
    // less, so an angle near 90 doesn't flip them.
    stepsBack_ = std::abs(angle) > Sideways + (stepsBack_ ? -Leeway : Leeway);
    const float speed = Framework::MathHelper::HorizontalDistance(before, lastPosition_) / Time::frameTime();
    const float pace = Math::Clamp(speed / (walkSpeed * animator_->speed), SlowestPace, FastestPace);
    animator_->setNumber("Pace", stepsBack_ ? -pace : pace);

    // Going backwards at 150 degrees, the legs turn by only -30.
    const float wanted = stepsBack_ ? Math::DeltaAngle(180, angle) : angle;
    legsYaw_ = Math::MoveTowardsAngle(legsYaw_, wanted, turnSpeed / 3 * Time::frameTime());
    TurnLegs(legsYaw_ * share);
}

// Turns only the hips: the chest keeps the rotation that the animator has just set.
void RunHeading::TurnLegs(float yaw) {
    // The chest hangs on the hips and would turn with them, so its rotation is kept and put back.
    const Quaternion trunk = chest->place().rotation();
    hips->place().setRotation(Quaternion::Euler(0, yaw, 0) * hips->place().rotation());
    chest->place().setRotation(trunk);
}

} // namespace Olvex::Game
