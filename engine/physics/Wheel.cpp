#include "engine/physics/Wheel.h"

#include "engine/objects/Place.h"
#include "engine/physics/Simulation.h"

namespace Engine {

Wheel::Wheel() : simulation_(Simulation::Share()) {}
Wheel::Wheel(const Wheel& other) = default;
Wheel::~Wheel() = default;

void Wheel::Enabled() { simulation_->Enter(*this); }
void Wheel::Disabled() { simulation_->Leave(*this); }

Vector3 Wheel::position() const { return place().position() + place().up() * *raised_; }

Quaternion Wheel::rotation() const {
    return place().rotation() * Quaternion::Euler(0, steerAngle, 0) * Quaternion::AngleAxis(*rolled_, Vector3::Right);
}

} // namespace Engine
