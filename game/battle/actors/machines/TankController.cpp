/*
 * Turns torque and steering into motion of the body, and into spinning wheels and running tracks.
 * TankController works in the physics step and smooths its speed; TankWheel and TankWheelMaterial
 * read that speed in their own frame step. Both look for the tank above them and stand still
 * without one.
 */
#include "game/battle/actors/machines/TankController.h"

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/presentation/modules/UVShift.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"

namespace Olvex::Game {

using namespace Engine;

Vector3 TankController::velocity() const { return place().forward() * speed(); }

void TankController::Created() {
    locomotion_ = &object().Need<VehicleLocomotion>();
    body_ = &object().Need<Body>();
}

void TankController::PhysicsStep() {
    const float turn = steeringFactor * locomotion_->steeringAngle() * Time::frameTime();
    if (turn != 0) body_->TurnTo(place().rotation() * Quaternion::Euler(0, turn, 0));

    const bool brakes = locomotion_->brake;
    speed_.target = brakes ? 0 : maxSpeed * locomotion_->torque();
    // The smoothing may only creep towards zero, so a braking tank is stopped dead below 0.001;
    // until then wheels and tracks go on running. Update stands first so that it runs in each
    // step, braking or not.
    if (std::abs(speed_.Update(brakes ? breakFactor : speedFactor)) < 0.001f && brakes) speed_.Reset(0);
    if (speed() != 0) body_->MoveTo(place().position() + velocity() * Time::frameTime());
}

void TankWheel::Started() { tank_ = object().FindAbove<TankController>(); }

void TankWheel::FrameStep() {
    if (!tank_ || tank_->speed() == 0) return;
    const float degrees = tank_->speed() * factor * Time::frameTime();
    place().setLocalRotation(place().localRotation() * Quaternion::AngleAxis(degrees, axis));
}

void TankWheelMaterial::Created() {
    tank_ = object().FindAbove<TankController>();
    renderer_ = &object().Need<Renderer>();
    shift_ = &object().Need<Framework::Modules::UVShift>();
    shiftSpeed_ = shift_->speed;
    shift_->setEnabled(false);
}

void TankWheelMaterial::FrameStep() {
    const bool runs = tank_ && tank_->speed() != 0 && renderer_->visible();
    shift_->setEnabled(runs);
    if (!runs) return;
    shift_->material = &renderer_->OwnMaterial();
    // Starts from the stored speed, since the UVShift's own is overwritten here in each frame that
    // the track runs.
    shift_->speed = shiftSpeed_ * (tank_->speed() * factor);
}

} // namespace Olvex::Game
