// What stands behind colliders, bodies and joints while they run.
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

// A place without a scale.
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
    std::vector<ColliderPart*> solids; // those that it stands for
    bool moves = false;                // it stands in the world
    std::shared_ptr<btCollisionObject> object;
    std::shared_ptr<btCollisionShape> shape;
    std::shared_ptr<Vehicle> vehicle; // when it stands on wheels
    Pose pose;                        // of its centre of mass
    Pose toMass;                      // from its object to that
    Vector3 middle;                   // of its solids, from there
    uint32_t seenVersion = 0;
    bool noted = false;
    bool stale = false; // its colliders have changed
};

// Solid colliders of a moving body stand in the world as that body, all others on their own.
struct ColliderPart {
    explicit ColliderPart(Collider& collider);

    Pose worldPose() const { return solidIn ? solidIn->pose * pose : pose; }

    Collider& collider;
    const CharacterBody* const walker;
    ColliderPart* next = nullptr; // on the same object
    BodyPart* body = nullptr;     // that it is a part of
    BodyPart* solidIn = nullptr;  // the same, while that stands for it
    bool alone = false;           // it stands on its own
    std::shared_ptr<btCollisionObject> object;
    std::shared_ptr<btCollisionShape> shape;
    Pose pose;             // in the world, or from the centre of mass of the body that stands for it
    Pose onBody;           // from the object of that body
    Vector3 lastPosition;  // of a trigger in the world: at the last physics step, or where it has come in since
    Vector3 middle;        // of its shape
    float innerRadius = 0; // of a ball that fits in there
    Vector3 scale;
    int layer = 0;
    bool trigger = false;
    bool wrapped = false;
    bool outdated = false; // its shape
    size_t noted = 0;      // its place in the list of changes, from 1
    uint32_t movedIn = 0;  // the last step before which it moved
    std::vector<ColliderPart*> ignored;
};

struct JointPart {
    explicit JointPart(BodyJoint& joint) : joint(joint) {}

    BodyJoint& joint;
    BodyPart* own = nullptr; // while it ties them
    BodyPart* other = nullptr;
    std::shared_ptr<btTypedConstraint> tie;
};

} // namespace Engine
