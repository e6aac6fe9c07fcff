/*
 * Keeps a body's physical settings and motion, and tells the current simulation when they change.
 * Linear forces end in setVelocity, which changes the velocity at once and wakes the body. Torques
 * that depend on mass, and the targets of MoveTo and TurnTo, are collected in pending_ instead. A
 * kinematic body ignores velocities, forces and torques. The simulation must know the body before
 * most calls here, so Enabled comes first.
 */
#include "engine/physics/Body.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Simulation.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

// Lasting modes count for one physics step, so a steady push has to be repeated in each step.
float Duration(ForceMode mode) {
    const bool lasting = mode == ForceMode::Force || mode == ForceMode::Acceleration;
    return lasting ? Time::physicsStep() : 1;
}

bool NeedsMass(ForceMode mode) { return mode == ForceMode::Force || mode == ForceMode::Impulse; }

} // namespace

void Body::Enabled() {
    place().Watch(*this);
    Simulation::Current().Enter(*this);
}

void Body::Disabled() {
    place().Unwatch(*this);
    Simulation::Current().Leave(*this);
    // Set directly, since the setters would skip a kinematic body and wake one that has just left.
    velocity_ = angularVelocity_ = Vector3::Zero; // a pooled object comes back at rest
    *pending_ = {};
}

void Body::PlaceMoved() { Simulation::Current().Note(*this); }
void Body::Rebuild() { Simulation::Current().Rebuild(*this); }

// ---- Properties ----

void Body::setKinematic(bool on) {
    // Without this, setting the same value again would stop a moving body.
    if (kinematic_ == on) return;
    kinematic_ = on;
    velocity_ = angularVelocity_ = Vector3::Zero;
    pending_->turn = Vector3::Zero;
    Simulation::Current().ChangeKind(*this);
}

void Body::setGravity(bool on) {
    gravity_ = on;
    Wake();
}

void Body::setMass(float kilograms) {
    // Keeps the division in AddForce finite when zero or less is given.
    mass_ = Math::Max(kilograms, 1e-6f);
    Rebuild();
}

void Body::setDrag(float drag) { drag_ = Math::Max(drag, 0); }
void Body::setAngularDrag(float drag) { angularDrag_ = Math::Max(drag, 0); }

void Body::setFrozen(Freeze frozen) {
    if (frozen_ == frozen) return;
    frozen_ = frozen;
    Rebuild();
}

void Body::setDetection(Detection detection) {
    if (detection_ == detection) return;
    detection_ = detection;
    Rebuild();
}

Vector3 Body::massCenter() const {
    // The simulation's centre is in world space, a set one is local.
    return massCenter_ ? *massCenter_ : place().PointToLocal(Simulation::Current().MassCenter(*this));
}

void Body::setMassCenter(const Vector3& center) {
    massCenter_ = center;
    Rebuild();
}

// ---- Motion ----

void Body::setVelocity(const Vector3& velocity) {
    if (kinematic_) return;
    velocity_ = velocity;
    Wake();
}

void Body::setAngularVelocity(const Vector3& velocity) {
    if (kinematic_) return;
    angularVelocity_ = velocity;
    Wake();
}

void Body::AddForce(const Vector3& force, ForceMode mode) {
    // With a step of 0.02 and a mass of 2, a force of 10 adds 0.1 as Force, 0.2 as Acceleration
    // and 5 as Impulse.
    setVelocity(velocity_ + force * (Duration(mode) / (NeedsMass(mode) ? mass_ : 1)));
}

void Body::AddLocalForce(const Vector3& force, ForceMode mode) { AddForce(place().DirectionToWorld(force), mode); }

void Body::AddForceAt(const Vector3& force, const Vector3& point, ForceMode mode) {
    if (kinematic_) return;
    AddForce(force, mode);
    // The turn includes mass, so modes that ignore mass are multiplied by it here. AddForce has
    // already woken the body.
    const float mass = NeedsMass(mode) ? 1 : mass_;
    const Vector3 arm = point - Simulation::Current().MassCenter(*this);
    pending_->turn += Vector3::Cross(arm, force) * (Duration(mode) * mass);
}

void Body::AddTorque(const Vector3& torque, ForceMode mode) {
    if (kinematic_) return;
    if (NeedsMass(mode)) {
        pending_->turn += torque * Duration(mode);
        Wake();
    } else {
        setAngularVelocity(angularVelocity_ + torque * Duration(mode));
    }
}

void Body::AddLocalTorque(const Vector3& torque, ForceMode mode) { AddTorque(place().DirectionToWorld(torque), mode); }

void Body::AddExplosionForce(float force, const Vector3& center, float radius, float lift, ForceMode mode) {
    if (kinematic_) return;
    const Vector3 point = Simulation::Current().NearestPoint(*this, center);
    float part = 1;
    // Falls off linearly: at distance 2.5 of radius 10, 0.75 of the force remains. A radius of 0
    // or less means no falloff.
    if (radius > 0) part -= Vector3::Distance(point, center) / radius;
    if (part <= 0) return;
    // Lift lowers the centre for the direction alone, not for the distance. If no direction
    // results, the push goes towards the centre of mass.
    Vector3 way = point - (center - Vector3::Up * lift);
    if (way == Vector3::Zero) way = Simulation::Current().MassCenter(*this) - center;
    AddForceAt(way.normalized() * (force * part), point, mode);
}

// A later target replaces an earlier one, whereas turns add up.
void Body::MoveTo(const Vector3& position) { pending_->position = position; }
void Body::TurnTo(const Quaternion& rotation) { pending_->rotation = rotation; }

void Body::Wake() { Simulation::Current().Wake(*this); }

} // namespace Engine
