// What all colliders, bodies and joints are a part of.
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

// What moves or changes is noted, and taken over when somebody next asks or the next physics step begins.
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
    void Note(Collider& collider);    // it may have moved, or changed its layer or kind
    void Reshape(Collider& collider); // its form has changed

    void Enter(Body& body);
    void Leave(Body& body);
    void Note(Body& body);       // it may have moved
    void Rebuild(Body& body);    // its weight or freedom has changed
    void ChangeKind(Body& body); // kinematic or not
    void Wake(Body& body);

    void Enter(BodyJoint& joint);
    void Leave(BodyJoint& joint);
    void Enter(Wheel& wheel);
    void Leave(Wheel& wheel);

    void Ignore(Collider& a, Collider& b, bool ignore);
    void Refilter(); // the rules have changed

    // Questions, answered as everything stands now.
    const BulletWorld& Now();
    Body* BodyOf(const Collider& collider) const;
    Vector3 MassCenter(const Body& body);                         // in the world
    Vector3 NearestPoint(const Body& body, const Vector3& point); // within the bounds of its colliders

private:
    struct Seat { // what stands on an object
        BodyPart* body = nullptr;
        ColliderPart* collider = nullptr; // the first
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
    std::vector<Seat> seats_; // by the slot of the object
    std::vector<BodyPart*> bodies_;
    std::vector<JointPart*> joints_;
    std::vector<Wheel*> wheels_;
    std::vector<ColliderPart*> noted_; // none where one has left
    std::vector<BodyPart*> notedBodies_;
    std::vector<BodyPart*> staleBodies_;
    Touches touches_;
};

} // namespace Engine
