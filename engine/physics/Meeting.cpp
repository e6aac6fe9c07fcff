/*
 * Decides which colliders meet, by their layers, ignored pairs, bodies and triggers. MayMeet
 * answers for contacts and Blocks for a moved collider, both starting from MayTouch.
 * Question::Means filters by layers, or asks MayMeet when a moving collider is given.
 */
#include "engine/physics/Meeting.h"

#include <btBulletDynamicsCommon.h>

#include "engine/objects/Object.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/Simulation.h"

namespace Engine {

namespace {

// Looks only at the mask and list of `a`, so both must be kept the same for either order.
bool MayTouch(const ColliderPart& a, const ColliderPart& b) {
    return Simulation::rules.meets[a.layer].Has(b.layer) &&
           std::find(a.ignored.begin(), a.ignored.end(), &b) == a.ignored.end();
}

bool LetsPass(const ColliderPart& part) { return part.walker && !part.walker->detectsCollisions(); }

} // namespace

Members::Members(const btCollisionObject& object) {
    // Rigid bodies must carry a BodyPart as user pointer, all other objects a ColliderPart.
    if (btRigidBody::upcast(&object)) {
        const auto& body = *static_cast<const BodyPart*>(object.getUserPointer());
        begin_ = body.solids.data();
        size_ = body.solids.size();
    } else {
        one_ = static_cast<ColliderPart*>(object.getUserPointer());
    }
}

Members::Members(const btBroadphaseProxy& proxy)
    : Members(*static_cast<const btCollisionObject*>(proxy.m_clientObject)) {}

bool MayMeet(const ColliderPart& a, const ColliderPart& b) {
    if (!MayTouch(a, b)) return false;
    if (a.body == b.body && (a.body || (!a.walker && !b.walker))) return false; // one body, or two that never move
    if (a.trigger || b.trigger) return true;
    // One of them must be a solid of a moving body, so a walker and a wall report nothing.
    return (a.solidIn || b.solidIn) && !LetsPass(a) && !LetsPass(b);
}

bool Blocks(const ColliderPart& other, const ColliderPart& moved) {
    return !other.trigger && MayTouch(moved, other) && !(moved.body && other.body == moved.body) &&
           !other.collider.object().IsBelow(moved.collider.object());
}

bool Question::Means(const ColliderPart& part) const {
    if (!moving) return layers.Has(part.layer) && (triggers || !part.trigger);
    // Only an awake body gives way; a sleeping one is an obstacle.
    const bool givesWay = part.solidIn && part.solidIn->object->isActive(); // part of a moving body
    return !part.trigger && !givesWay && MayMeet(part, *moving);
}

} // namespace Engine
