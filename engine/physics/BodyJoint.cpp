/*
 * Records, at creation, how its object stands in the other body's space, and enters the current
 * Simulation when enabled and leaves it when disabled.
 */
#include "engine/physics/BodyJoint.h"

#include "engine/physics/Body.h"
#include "engine/physics/Simulation.h"

namespace Engine {

void BodyJoint::Created() {
    own_ = Find<Body>();
    if (!other) return;
    const Quaternion back = other->place().rotation().Inverse();
    restPosition_ = back * (place().position() - other->place().position());
    restRotation_ = back * place().rotation();
}

void BodyJoint::Enabled() { Simulation::Current().Enter(*this); }
void BodyJoint::Disabled() { Simulation::Current().Leave(*this); }

} // namespace Engine
