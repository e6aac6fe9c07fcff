// The physics library Bullet, in terms of colliders and bodies.
#pragma once

#include <memory>
#include <vector>

#include "engine/physics/Parts.h"

namespace Engine {

class Touches;
struct Question;
struct RayHit;

class BulletWorld {
public:
    BulletWorld();
    ~BulletWorld();
    void Renew(); // replaces the world by an empty one

    // Colliders that aren't solid parts of a moving body.
    void Add(ColliderPart& part);
    void Move(ColliderPart& part);
    void Remove(ColliderPart& part); // what rested on it wakes up

    // Bodies that move.
    void Add(BodyPart& part);
    void Move(BodyPart& part);
    void Remove(BodyPart& part);
    void Wake(const BodyPart& part);
    bool IsAwake(const BodyPart& part) const;
    Vector3 velocity(const BodyPart& part) const;
    Vector3 angularVelocity(const BodyPart& part) const;
    void SetMotion(const BodyPart& part, const Vector3& velocity, const Vector3& angularVelocity);
    Vector3 TurnedBy(const BodyPart& part, const Vector3& impulse) const; // the change of angular velocity

    void Tie(JointPart& part, const Pose& inOwn, const Pose& inOther);
    void Untie(JointPart& part);

    // Afterwards the bodies have their new poses.
    void Step(float seconds, const std::vector<BodyPart*>& bodies);
    void FindTouches(Touches& touches) const;
    void FindPassed(const ColliderPart& trigger, const Vector3& way, Touches& touches) const; // `way`: its last move

    // Before the call `hit.distance` holds the length of the ray, afterwards the distance of the hit.
    bool CastRay(const Vector3& from, const Vector3& direction, const Question& question, RayHit& hit) const;
    void FindInSphere(const Vector3& center, float radius, const Question& question,
                      std::vector<Collider*>& found) const;
    // How far a collider can move until something solid is in the way; false when nothing is.
    bool Sweep(const ColliderPart& part, const Vector3& direction, float& distance, Vector3& normal) const;

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

} // namespace Engine
