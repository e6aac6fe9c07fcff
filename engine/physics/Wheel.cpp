/*
 * Enters enabled wheels into the simulation, and derives a wheel's position and rotation from its
 * object's place and from what Vehicle::Step stored in raised_ and rolled_.
 */
#include "engine/physics/Wheel.h"

#include "engine/objects/Place.h"
#include "engine/physics/Simulation.h"

namespace Engine {

void Wheel::Enabled() { Simulation::Current().Enter(*this); }
void Wheel::Disabled() { Simulation::Current().Leave(*this); }

Vector3 Wheel::position() const { return place().position() + place().up() * *raised_; }

Quaternion Wheel::rotation() const {
    // Applies from right to left: the wheel rolls about its axle, then is steered, then turns with
    // its object.
    return place().rotation() * Quaternion::Euler(0, steerAngle, 0) * Quaternion::AngleAxis(*rolled_, Vector3::Right);
}

} // namespace Engine
