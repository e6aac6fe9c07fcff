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

bool Collider::Sweep(const Vector3& direction, float& distance, Vector3& normal) const {
    return simulation_->Now().Sweep(**part_, direction, distance, normal);
}

Box Collider::BoxToWorld(const Box& box) const {
    const Matrix4& matrix = place().toWorld();
    Vector3 size;
    for (int axis = 0; axis < 3; ++axis) {
        for (int side = 0; side < 3; ++side) size[axis] += std::abs(matrix(axis, side)) * box.size()[side];
    }
    return {matrix.TransformPoint(box.center), size};
}

void Collider::PlaceMoved() { simulation_->Note(*this); }

} // namespace Engine
