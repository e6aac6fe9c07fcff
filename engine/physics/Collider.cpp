/*
 * Passes a collider's entering, leaving, moves and new shapes on to the current Simulation. Its
 * place is watched from Enabled to Disabled.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Simulation.h"

namespace Engine {

void Collider::setTrigger(bool on) {
    if (trigger_ == on) return;
    trigger_ = on;
    // Noted just like a move.
    PlaceMoved();
}

Body* Collider::body() const { return running() ? Simulation::Current().BodyOf(*this) : nullptr; }

void Collider::Enabled() {
    place().Watch(*this);
    Simulation::Current().Enter(*this);
}

void Collider::Disabled() {
    place().Unwatch(*this);
    Simulation::Current().Leave(*this);
}

void Collider::Reshape() { Simulation::Current().Reshape(*this); }

// `part_` must be set by now; CharacterBody checks running() before it sweeps.
bool Collider::Sweep(const Vector3& direction, float& distance, Vector3& normal) const {
    return Simulation::Current().Now().Sweep(**part_, direction, distance, normal);
}

void Collider::PlaceMoved() { Simulation::Current().Note(*this); }

} // namespace Engine
