/*
 * Hands torque, brake and steering to physical wheels in each physics step, and lets meshes follow
 * them. Motor axles either drive or brake, so the two torques don't work against each other. Other
 * axles only steer or roll.
 */
#include "game/battle/actors/machines/VehicleController.h"

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/Wheel.h"
#include "engine/time/Time.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"

namespace Olvex::Game {

using namespace Engine;

void VehicleController::Started() {
    locomotion_ = &object().Need<VehicleLocomotion>();
    if (centerOfMass) object().Need<Body>().setMassCenter(centerOfMass->place().localPosition());
}

void VehicleController::PhysicsStep() {
    const bool brakes = locomotion_->brake;
    for (const AxleInfo& axle : axleInfos) {
        for (Wheel* wheel : {&*axle.leftWheel, &*axle.rightWheel}) {
            if (axle.steering) wheel->steerAngle = maxSteeringAngle * locomotion_->steeringAngle();
            if (!axle.motor) continue;
            wheel->brakeTorque = brakes ? breakTorque : 0;
            wheel->motorTorque = brakes ? 0 : maxMotorTorque * locomotion_->torque();
        }
    }
}

void VehicleWheelVisual::PhysicsStep() {
    if (!wheel) return;
    const float degrees = rotationSmoothing * Time::frameTime();
    // The position follows at once, but the rotation by at most 150 degrees a second by default: 3
    // in a step of 0.02 seconds.
    place().Set(wheel->position(), Quaternion::RotateTowards(place().rotation(), wheel->rotation(), degrees));
}

} // namespace Olvex::Game
