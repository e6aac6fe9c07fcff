#include "game/battle/actors/walking/RunHeading.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"

namespace Olvex::Game {

using namespace Engine;

void RunHeading::Created() { animator_ = Find<Animator>(); }

void RunHeading::Enabled() { Turn(0); }

void RunHeading::LateStep() {
    if (!animator_->enabled()) return; // a ragdoll
    const float wanted = animator_->number("Angle") * animator_->number("HeadingW");
    if (wanted != yaw_) Turn(Math::DeltaAngle(0, Math::MoveTowardsAngle(yaw_, wanted, turnSpeed * Time::frameTime())));
}

void RunHeading::Turn(float yaw) {
    yaw_ = yaw;
    root->place().setLocalEulerAngles({0, yaw, 0});
}

} // namespace Olvex::Game
