/*
 * Turns a destination and an optional heading into smoothed flight. In each frame Steer sets the
 * targets of the speed and yaw smoothings, and FrameStep then advances them, leans the unit and
 * places it. Height runs on its own smoothing, so the vertical part of the movement is dropped.
 */
#include "game/battle/actors/machines/FlyerLocomotion.h"

#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/inputs/UnitInputs.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Quaternion;
using Engine::Vector3;

void FlyerLocomotion::Created() {
    input_ = &object().Need<FlyerInput>();
    input_->destinationChanged.Add(this, &FlyerLocomotion::OnDestinationChanged);
}

void FlyerLocomotion::Enabled() {
    moveDirection_.Reset(Vector3::Zero);
    flyHeight_.Reset(input_->flyHeight());
    yaw_.Reset(MathHelper::HorizontalAngle(place().forward()));
    prePosition_ = place().position();
    input_->setDestination(prePosition_);
}

void FlyerLocomotion::Steer() {
    const Vector3 here = place().position();
    const Vector3 way = input_->destination() - here;
    // With a heading the unit faces that point while it flies straight to the destination; without
    // one it turns towards the destination and flies where its nose points.
    yaw_.target = MathHelper::HorizontalAngle(input_->noHeading() ? way : input_->heading() - here);

    if (MathHelper::HorizontalMagnitude(way) < stopDistance) {
        isMoving_ = false;
        moveDirection_.target = Vector3::Zero;
    } else if (isMoving_) {
        const Vector3 direction = input_->noHeading() ? place().forward() : way.normalized();
        // With 22.5 degrees left to turn this is Lerp(0.5), or 6.5 metres a second with the
        // default speeds.
        moveDirection_.target = direction * speed.Lerp(1 - std::abs(yaw_.deltaAngle()) / 45);
    }
}

void FlyerLocomotion::FrameStep() {
    const float frameTime = Engine::Time::frameTime();
    // A frame without time would divide by zero in the velocity below.
    if (frameTime == 0) return;
    Steer();
    const Vector3 move = moveDirection_.Update(isMoving_ ? acceleration : brakeFactor);

    const float tilt = speed.max > 0 ? maxSpin * MathHelper::HorizontalMagnitude(move) / speed.max : 0;
    const Quaternion rotation = Quaternion::AngleAxis(tilt, Vector3::Cross(Vector3::Up, move)) *
                                Quaternion::Euler(0, yaw_.Update(rotationSmoothing), 0);

    flyHeight_.target = input_->flyHeight();
    Vector3 position = place().position() + move * frameTime;
    position.y = flyHeight_.Update(acceleration);

    place().Set(position, rotation);
    velocity_ = (position - std::exchange(prePosition_, position)) / frameTime;
}

} // namespace Olvex::Game
