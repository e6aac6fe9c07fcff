#include "engine/physics/BodyJoint.h"

#include "engine/physics/Body.h"
#include "engine/physics/Simulation.h"

namespace Engine {

BodyJoint::BodyJoint() : simulation_(Simulation::Share()) {}
BodyJoint::BodyJoint(const BodyJoint& other) = default;
BodyJoint::~BodyJoint() = default;

void BodyJoint::Created() {
    own_ = Find<Body>();
    if (!other) return;
    const Quaternion back = other->place().rotation().Inverse();
    restPosition_ = back * (place().position() - other->place().position());
    restRotation_ = back * place().rotation();
}

void BodyJoint::Enabled() { simulation_->Enter(*this); }
void BodyJoint::Disabled() { simulation_->Leave(*this); }

} // namespace Engine
