// The physics of all running scenes: keeps the physics world in step with colliders, bodies and joints.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/objects/LayerMask.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/Touches.h"

namespace Engine {

class Object;
class Wheel;

// Changes are only noted at first. They are applied when somebody asks a question or the next physics step begins.
class Simulation {
public:
    static Simulation& Current();

    struct Rules {
        std::array<LayerMask, 32> meets;
        Vector3 gravity{0, -9.81f, 0};

        Rules() { meets.fill(LayerMask::All); }
    };
    static inline Rules rules;

    void Enter(Collider& collider);
    void Leave(Collider& collider);
    void Note(Collider& collider);    // call this when it may have moved, or changed its layer or kind
    void Reshape(Collider& collider); // call this when its shape has changed

    void Enter(Body& body);
    void Leave(Body& body);
    void Note(Body& body);       // call this when it may have moved
    void Rebuild(Body& body);    // call this when its mass, limits or detection have changed
    void ChangeKind(Body& body); // call this when it has become kinematic, or no longer is
    void Wake(Body& body);

    void Enter(BodyJoint& joint);
    void Leave(BodyJoint& joint);
    void Enter(Wheel& wheel);
    void Leave(Wheel& wheel);

    void Ignore(Collider& a, Collider& b, bool ignore);
    void Refilter(); // call this when the rules have changed

    // Queries. Now() applies all noted changes first.
    const BulletWorld& Now();
    Body* BodyOf(const Collider& collider) const;
    Vector3 MassCenter(const Body& body);                         // in the world
    Vector3 NearestPoint(const Body& body, const Vector3& point); // within the bounds of its colliders

private:
    struct Seat { // the body and the colliders on one object
        BodyPart* body = nullptr;
        ColliderPart* collider = nullptr; // the first of a linked list
    };

    Simulation() = default;
    void Count();
    static Vector3 CenterOf(const Collider& collider); // in the world
    Seat& SeatOf(const Object& object);
    BodyPart* BodyAbove(const Object& object) const;
    void Join(ColliderPart& part, BodyPart* body);
    void Refilter(ColliderPart& part);

    void Follow(BodyPart& part);
    void Settle(ColliderPart& part);
    void TakeOut(ColliderPart& part);
    void MarkStale(BodyPart& part);
    void Disassemble(BodyPart& part);
    void Assemble(BodyPart& part);
    void Tie(JointPart& part);

    void Step();
    void SweepTriggers(const BodyPart& body);
    void Load(BodyPart& part, float seconds);
    void Store(BodyPart& part);
    void PutObject(BodyPart& part);

    BulletWorld world_;
    size_t count_ = 0;        // of colliders and bodies
    std::vector<Seat> seats_; // by Object::slot()
    std::vector<BodyPart*> bodies_;
    std::vector<JointPart*> joints_;
    std::vector<Wheel*> wheels_;
    std::vector<ColliderPart*> noted_; // null where a collider was disabled
    std::vector<BodyPart*> notedBodies_;
    std::vector<BodyPart*> staleBodies_;
    Touches touches_;
};

} // namespace Engine
