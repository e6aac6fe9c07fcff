// The physics world's data about each running collider, body and joint.
#pragma once

#include <memory>
#include <vector>

#include "engine/math/Quaternion.h"

class btCollisionObject;
class btCollisionShape;
class btTypedConstraint;

namespace Engine {

class Body;
class BodyJoint;
class CharacterBody;
class Collider;
class Place;
class Vehicle;
struct ColliderPart;

// A position and a rotation, without a scale.
struct Pose {
    Vector3 position;
    Quaternion rotation;

    Pose() = default;
    Pose(const Vector3& position, const Quaternion& rotation) : position(position), rotation(rotation) {}
    explicit Pose(const Place& place);

    Pose Inverse() const { return {rotation.Inverse() * -position, rotation.Inverse()}; }
    friend Pose operator*(const Pose& outer, const Pose& inner) {
        return {outer * inner.position, outer.rotation * inner.rotation};
    }
    friend Vector3 operator*(const Pose& pose, const Vector3& point) { return pose.position + pose.rotation * point; }
    bool IsNear(const Pose& other) const;
};

struct BodyPart {
    explicit BodyPart(Body& body) : body(body) {}

    Body& body;
    std::vector<ColliderPart*> colliders;
    std::vector<ColliderPart*> solids; // the colliders that make up the body's shape
    bool moves = false;                // whether it is in the physics world; kinematic ones aren't
    std::shared_ptr<btCollisionObject> object;
    std::shared_ptr<btCollisionShape> shape;
    std::shared_ptr<Vehicle> vehicle; // if it has wheels
    Pose pose;                        // of its centre of mass, in the world
    Pose toMass;                      // from its object to its centre of mass
    Vector3 middle;                   // of its solids, from the centre of mass
    uint32_t seenVersion = 0;         // of its transform, when that was last read or set
    bool noted = false;               // whether it is in the list of changes
    bool stale = false;               // its colliders or properties have changed: it must be assembled again
};

// In the physics world the solid colliders of a moving body are parts of that body. All others are objects of their
// own.
struct ColliderPart {
    explicit ColliderPart(Collider& collider);

    Pose worldPose() const { return solidIn ? solidIn->pose * pose : pose; }

    Collider& collider;
    const CharacterBody* const walker;
    ColliderPart* next = nullptr; // the next collider on the same object
    BodyPart* body = nullptr;     // the body that the collider belongs to
    BodyPart* solidIn = nullptr;  // the same body, while this collider is one of its solids
    bool alone = false;           // whether the collider is an object of its own in the physics world
    std::shared_ptr<btCollisionObject> object;
    std::shared_ptr<btCollisionShape> shape;
    Pose pose;             // from the centre of mass of `solidIn`, or else in the world
    Pose onBody;           // relative to the object of that body
    Vector3 lastPosition;  // at the last physics step, or where it was enabled since then
    Vector3 middle;        // of its shape
    float innerRadius = 0; // of a ball around `middle` that fits into the shape
    Vector3 scale;
    int layer = 0;
    bool trigger = false;
    bool wrapped = false;
    bool outdated = false; // its shape must be made anew
    size_t noted = 0;      // its index in the list of changes, plus 1
    uint32_t movedIn = 0;  // number of the physics step before which it last moved
    std::vector<ColliderPart*> ignored;
};

struct JointPart {
    explicit JointPart(BodyJoint& joint) : joint(joint) {}

    BodyJoint& joint;
    BodyPart* own = nullptr; // only up to date while `tie` is set
    BodyPart* other = nullptr;
    std::shared_ptr<btTypedConstraint> tie;
};

} // namespace Engine
