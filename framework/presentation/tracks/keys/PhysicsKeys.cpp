/*
 * Applies forces and torques to a body at the moment a key fires. The references are tested with
 * Require before use, and a key whose test fails does nothing.
 */
#include "framework/presentation/tracks/keys/PhysicsKeys.h"

namespace Olvex::Framework::Sequence {

void AddExplosionForce::FireEvent() {
    if (!Require(body != nullptr, "You must specify a valid Body for AddExplosionForce event")) return;
    if (!Require(position != nullptr, "You must specify a valid Position for AddExplosionForce event")) return;
    // The centre is read at firing time, so an object that moves is taken where it is now.
    body->AddExplosionForce(strength, position->place().position(), radius, upwardsModifier, forceMode);
}

void AddForce::FireEvent() {
    if (!Require(body != nullptr, "You must specify a valid Body for AddForce event")) return;
    // `relative` comes before `position`: with both set, the position is ignored.
    if (relative) return body->AddLocalForce(force, forceMode);
    if (position) return body->AddForceAt(force, position->place().position(), forceMode);
    body->AddForce(force, forceMode);
}

void AddTorque::FireEvent() {
    if (!Require(body != nullptr, "You must specify a valid Body for AddTorque event")) return;
    relative ? body->AddLocalTorque(torque, forceMode) : body->AddTorque(torque, forceMode);
}

} // namespace Olvex::Framework::Sequence
