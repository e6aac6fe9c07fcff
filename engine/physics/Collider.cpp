#include "engine/physics/Collider.h"

#include "engine/physics/Simulation.h"

namespace Engine {

Collider::Collider() : simulation_(Simulation::Share()) {}
Collider::Collider(const Collider& other) = default;
Collider::~Collider() = default;

void Collider::setTrigger(bool on) {
    if (trigger_ == on) return;
    trigger_ = on;
    PlaceMoved();
}

Body* Collider::body() const { return running() ? simulation_->BodyOf(*this) : nullptr; }

void Collider::Enabled() {
    place().Watch(*this);
    simulation_->Enter(*this);
}

void Collider::Disabled() {
    place().Unwatch(*this);
    simulation_->Leave(*this);
}

void Collider::Reshape() { simulation_->Reshape(*this); }

void Collider::PlaceMoved() { simulation_->Note(*this); }

} // namespace Engine
