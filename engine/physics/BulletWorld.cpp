/*
 * Runs the physics world on the Bullet library: it holds lone colliders, moving bodies and joints,
 * advances them in time and answers rays, sweeps and sphere searches. User pointers lead from
 * Bullet's objects and shapes back to the ColliderPart or BodyPart they belong to, and the
 * filters, the dispatcher and the step rely on them. Poses go in through Add and Move; Step
 * simulates and copies the poses of awake bodies back. FindTouches then reads the contacts that
 * the step left behind. A part must have been added before it is moved or removed.
 */
#include "engine/physics/BulletWorld.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <btBulletDynamicsCommon.h>

#include "engine/physics/Body.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Meeting.h"
#include "engine/physics/RayHit.h"
#include "engine/physics/Shapes.h"
#include "engine/physics/Touches.h"

namespace Engine {

// Bullet works in left-handed space as well as in right-handed, so coordinates are passed on as they are.
namespace {

// Bullet multiplies the friction of the two things: 0.77 * 0.77 = 0.593, just above the tangent of
// 30 degrees, 0.577.
constexpr float Friction = 0.77f; // for each of two things that touch: they rest on slopes of 30 degrees
constexpr float RollingFriction = 0.03f;
constexpr float TouchDistance = 0.01f; // the widest gap that counts as a contact: resting bodies hover a little
constexpr float ShortRay = 3;          // up to here, searching the box around a ray is faster than following the ray

btVector3 Convert(const Vector3& vector) { return {vector.x, vector.y, vector.z}; }
btQuaternion Convert(const Quaternion& turn) { return {turn.x, turn.y, turn.z, turn.w}; }
btTransform Convert(const Pose& pose) { return btTransform(Convert(pose.rotation), Convert(pose.position)); }
Vector3 Convert(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }
Pose Convert(const btTransform& pose) {
    const btQuaternion turn = pose.getRotation();
    return {Convert(pose.getOrigin()), {turn.x(), turn.y(), turn.z(), turn.w()}};
}

btRigidBody& RigidOf(const BodyPart& part) { return static_cast<btRigidBody&>(*part.object); }

// Bullet asks this when the bounds of two objects begin to overlap. One pair of members that may
// meet is enough to keep the two objects paired; MayShapesMeet then sorts out the single shapes
// within compounds.
struct Filter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        const Members others(*b);
        for (const ColliderPart* part : Members(*a)) {
            for (const ColliderPart* other : others) {
                if (MayMeet(*part, *other)) return true;
            }
        }
        return false;
    }
};

// Bullet calls this for the children of compound shapes. Both Add methods store the ColliderPart
// in the shape's user pointer; a shape without one, such as the compound itself, is let through.
bool MayShapesMeet(const btCollisionShape* a, const btCollisionShape* b) {
    const auto* partA = static_cast<const ColliderPart*>(a->getUserPointer());
    const auto* partB = static_cast<const ColliderPart*>(b->getUserPointer());
    return !partA || !partB || MayMeet(*partA, *partB);
}

// Skips pairs in which nothing has moved.
class Dispatcher : public btCollisionDispatcher {
public:
    using btCollisionDispatcher::btCollisionDispatcher;

    bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override {
        // HasMoved also wakes the other object, so it has to run for both directions. A plain `||`
        // of the two calls would skip the second as soon as the first is true.
        const bool moved = HasMoved(*a, *b);
        return (HasMoved(*b, *a) || moved) && a->checkCollideWith(b);
    }

    // Add and Move stamp this number on a collider, and BulletWorld::Step raises it after
    // simulating, so a stamp counts as movement for one step only.
    uint32_t step = 1;

private:
    bool HasMoved(const btCollisionObject& object, const btCollisionObject& other) const {
        // This test must come first: the user pointer of a rigid body leads to a BodyPart, and
        // only that of other objects to a ColliderPart, as the cast below expects.
        if (btRigidBody::upcast(&object)) return object.isActive();
        const auto& part = *static_cast<const ColliderPart*>(object.getUserPointer());
        if (part.movedIn != step) return false;
        // A body asleep on or beside a moved collider has to react to it. Triggers push nothing,
        // so they let it sleep.
        if (!part.trigger) other.activate();
        return true;
    }
};

// Finds the nearest collider. Before the call `hit.distance` holds the ray's length, afterwards the hit's distance.
const ColliderPart* CastRay(btBroadphaseInterface& broadphase, const Vector3& from, const Vector3& direction,
                            const Question& question, RayHit& hit) {
    struct Walk : btBroadphaseRayCallback {
        Walk(const Vector3& from, const Vector3& direction, const Question& question, RayHit& hit)
            : from(from), direction(direction), question(question), hit(hit) {
            for (int axis = 0; axis < 3; ++axis) {
                // Bullet's ray test reads these fields and doesn't fill them itself. The huge
                // number stands in for the inverse of zero on axes along which the ray doesn't
                // advance.
                m_rayDirectionInverse[axis] = direction[axis] == 0 ? 1e18f : 1 / direction[axis];
                m_signs[axis] = m_rayDirectionInverse[axis] < 0;
            }
            m_lambda_max = hit.distance;
        }

        bool process(const btBroadphaseProxy* proxy) override {
            for (const ColliderPart* part : Members(*proxy)) {
                if (!question.Means(*part)) continue;
                const Pose pose = part->worldPose();
                const Quaternion back = pose.rotation.Inverse();
                // The ray is turned into the collider's own space. As hit.distance shrinks with
                // each hit, a later collider counts only if it is entered sooner, so the last one
                // noted is the nearest.
                if (Shapes::Enters(back * (from - pose.position), back * direction, *part->shape, hit.distance,
                                   hit.normal)) {
                    nearest = part;
                }
            }
            return true;
        }

        const Vector3& from;
        const Vector3& direction;
        const Question& question;
        RayHit& hit;
        const ColliderPart* nearest = nullptr;
    };
    Walk walk(from, direction, question, hit);
    // Has to be worked out before the walk, which shortens hit.distance.
    const Vector3 to = from + direction * hit.distance;
    if (hit.distance < ShortRay) {
        broadphase.aabbTest(Convert(Vector3::Min(from, to)), Convert(Vector3::Max(from, to)), walk);
    } else {
        broadphase.rayTest(Convert(from), Convert(to), walk);
    }
    // Until here the normal is in the space of the nearest collider; it is turned into the world
    // once, after the search has settled on one.
    if (walk.nearest) hit.normal = walk.nearest->worldPose().rotation * hit.normal;
    return walk.nearest;
}

// Moves a collider's shape along a way, up to the first thing that it has to stop at.
struct Sweeper : btCollisionWorld::ClosestConvexResultCallback {
    // Starting at zero makes the callback's m_convexToWorld the way itself, which BodySweeper uses
    // to measure depth.
    Sweeper(const ColliderPart& own, const btVector3& way) : ClosestConvexResultCallback({0, 0, 0}, way), own(own) {}

    bool needsCollision(btBroadphaseProxy* proxy) const override {
        const Members members(*proxy);
        return std::any_of(members.begin(), members.end(), [this](const ColliderPart* part) { return Stops(*part); });
    }
    virtual bool Stops(const ColliderPart& part) const { return Blocks(part, own); }

    const ColliderPart& own;
};

// A Sweeper for a collider of a moving body, which may touch or enter things, but no deeper than its inner radius.
struct BodySweeper : Sweeper {
    using Sweeper::Sweeper;

    bool Stops(const ColliderPart& part) const override { return Question{{}, false, &own}.Means(part); }

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool inWorld) override {
        const btMatrix3x3& turn = hit.m_hitCollisionObject->getWorldTransform().getBasis();
        const btVector3 normal = inWorld ? hit.m_hitNormalLocal : turn * hit.m_hitNormalLocal;
        const float depth = -normal.dot(m_convexToWorld);
        // Only the part of the way that runs against the surface counts: a way of 1 that meets it
        // at 60 degrees from the normal gives a depth of 0.5. With an inner radius of 0.6 that hit
        // is ignored, and returning the old fraction lets the sweep go on looking.
        if (depth <= own.innerRadius) return m_closestHitFraction;
        wayDepth = depth;
        return ClosestConvexResultCallback::addSingleResult(hit, inWorld);
    }

    float wayDepth = 0; // how deep it would be at the end of the way
};

// Replaces two stages of Bullet's step: the update of bounds, and the final movement, which comes
// after the solver has set the velocities.
class World : public btDiscreteDynamicsWorld {
public:
    using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;

    // Only for moving bodies: the bounds of all other objects were updated when they were moved.
    void updateAabbs() override {
        for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
            if (m_nonStaticRigidBodies[i]->isActive()) updateSingleAabb(m_nonStaticRigidBodies[i]);
        }
    }

    // Shortens the movement of bodies that would pass through something. In the next step they touch it.
    void integrateTransforms(btScalar seconds) override {
        for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
            btRigidBody& body = *m_nonStaticRigidBodies[i];
            if (!body.isActive()) continue;
            // The part still holds the pose from before this step, as BulletWorld::Step copies the
            // new one only afterwards. Measuring from there includes any shift by the solver in
            // the checked way.
            const btVector3 before = Convert(static_cast<const BodyPart*>(body.getUserPointer())->pose.position);
            const btVector3 now = body.getWorldTransform().getOrigin(); // the solver may have moved it
            const btVector3 velocity = body.getLinearVelocity();
            const btVector3 way = now + velocity * seconds - before;
            // Without a way there is no direction, and MiddleFreePart would divide by zero.
            const float free = way.isZero() ? 1 : FreePart(body, way);
            if (free == 1) continue;
            // Chosen so that moving on from `now` ends at the free part of the way. With before 0,
            // now 0.01, velocity 10 and a step of 0.02 the way is 0.21; if half is free, the speed
            // becomes (0.105 - 0.01) / 0.02 = 4.75.
            body.setLinearVelocity((before + way * free - now) / seconds);
            slowed_.emplace_back(&body, velocity);
        }
        btDiscreteDynamicsWorld::integrateTransforms(seconds);
        // Only the movement was to be cut. With its full velocity back, the body meets the
        // obstacle at its real speed in the next step.
        for (const auto& [body, velocity] : slowed_) body->setLinearVelocity(velocity);
        slowed_.clear();
    }

private:
    float FreePart(const btRigidBody& rigid, const btVector3& way) const {
        const auto& body = *static_cast<const BodyPart*>(rigid.getUserPointer());
        float free = 1;
        for (const ColliderPart* part : body.solids) {
            free = Math::Min(free, MiddleFreePart(body, *part, Convert(way)));
            // The depth that BodySweeper measures can't exceed the length of the way, so for a way
            // within the inner radius it would ignore every hit and the costly sweep is spared.
            if (body.body.detection() != Detection::Discrete && way.length2() > part->innerRadius * part->innerRadius) {
                free = Math::Min(free, WholeFreePart(*part, way));
            }
        }
        return free;
    }

    // The part of the way, 0..1, after which the body's middle reaches something. So nothing ever gets past the middle,
    // however the body is pressed, tilted or turned.
    float MiddleFreePart(const BodyPart& body, const ColliderPart& part, const Vector3& way) const {
        const float core = part.innerRadius / 2;
        const float length = way.length();
        const Vector3 direction = way / length;
        RayHit hit;
        // The ray reaches beyond the way, because the middle has to stop some distance before a
        // surface and not on it.
        hit.distance = length + part.innerRadius;
        const Question question{{}, false, &part};
        if (!CastRay(*m_broadphasePairCache, body.pose * body.middle, direction, question, hit)) return 1;
        const float approach = -Vector3::Dot(hit.normal, direction);
        // Keeps the middle `core` away from the surface, measured along its normal. With an inner
        // radius of 0.5, a way of 2 and a hit at 1.5, a head-on body gets (1.5 - 0.25) / 2 =
        // 0.625; at an approach of 0.5 it gets (1.5 - 0.5) / 2 = 0.5. A body already too near gets
        // 0 and isn't moved backwards.
        return Math::Clamp01((hit.distance - core / approach) / length);
    }

    // The part of the way, 0..1, after which any point of the collider touches something.
    float WholeFreePart(const ColliderPart& part, const btVector3& way) const {
        // Bullet can sweep convex shapes only; for others the check of the middle has to do.
        if (!part.shape->isConvex()) return 1;
        const btTransform from = Convert(part.worldPose());
        btTransform to = from;
        to.getOrigin() += way;
        BodySweeper sweeper(part, way);
        convexSweepTest(static_cast<const btConvexShape*>(part.shape.get()), from, to, sweeper);
        if (!sweeper.hasHit()) return 1;
        // Goes on past the first touch by a quarter of the inner radius, so that the next step
        // finds a contact. With a radius of 0.4, a depth of 2 and a hit at 0.3 the result is 0.3 +
        // 0.1 / 2 = 0.35. The depth can't be zero here, since BodySweeper accepts only hits deeper
        // than the inner radius.
        return Math::Min(sweeper.m_closestHitFraction + part.innerRadius / 4 / sweeper.wayDepth, 1.0f);
    }

    std::vector<std::pair<btRigidBody*, btVector3>> slowed_;
};

} // namespace

struct BulletWorld::Inner {
    Inner() {
        broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
        // With a threshold relative to their size, small things would lose contact too easily.
        dispatcher.setDispatcherFlags(dispatcher.getDispatcherFlags() &
                                      ~btCollisionDispatcher::CD_USE_RELATIVE_CONTACT_BREAKING_THRESHOLD);
        world.setGravity({0, 0, 0}); // Simulation adds gravity to the velocities
        // These are global variables of Bullet, so they hold for every world in the process.
        gCompoundChildShapePairCallback = gCompoundCompoundChildShapePairCallback = &MayShapesMeet;
    }

    // Wakes the bodies that rest on the object or lean against it.
    void WakeAround(const btCollisionObject& object) {
        struct Waker : btBroadphaseAabbCallback {
            bool process(const btBroadphaseProxy* proxy) override {
                static_cast<btCollisionObject*>(proxy->m_clientObject)->activate();
                return true;
            }
        } waker;
        const btVector3 reach(0.1f, 0.1f, 0.1f);
        // Removal from the world takes this handle away, so callers have to wake the surroundings
        // before they remove the object.
        const btBroadphaseProxy& proxy = *object.getBroadphaseHandle();
        broadphase.aabbTest(proxy.m_aabbMin - reach, proxy.m_aabbMax + reach, waker);
    }

    // The order of these members matters: the world keeps pointers to those above it, so it is
    // built last and destroyed first.
    Filter filter;
    btDefaultCollisionConfiguration configuration;
    Dispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    World world{&dispatcher, &broadphase, &solver, &configuration};
};

BulletWorld::BulletWorld() : inner_(std::make_unique<Inner>()) {}
BulletWorld::~BulletWorld() = default;
// The new world is empty and counts its steps from 1 again. The `alone` and `moves` flags of parts
// added earlier aren't reset here.
void BulletWorld::Renew() { inner_ = std::make_unique<Inner>(); }

// ---- Colliders on their own ----

void BulletWorld::Add(ColliderPart& part) {
    // The object is made once and used again when the part returns; what may have changed since is
    // set anew below.
    if (!part.object) {
        part.object = std::make_shared<btCollisionObject>();
        part.object->setUserPointer(&part);
        part.object->setActivationState(ISLAND_SLEEPING);
        part.object->setFriction(Friction);
    }
    const int response = part.trigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0;
    part.object->setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT | response);
    part.shape->setUserPointer(&part);
    part.object->setCollisionShape(part.shape.get());
    part.object->setWorldTransform(Convert(part.pose));
    // Counts as a movement, so that the next step tests the collider even against sleeping bodies.
    part.movedIn = inner_->dispatcher.step;
    part.alone = true;
    inner_->world.addCollisionObject(part.object.get());
}

void BulletWorld::Move(ColliderPart& part) {
    part.object->setWorldTransform(Convert(part.pose));
    part.movedIn = inner_->dispatcher.step;
    // World::updateAabbs leaves out everything but moving bodies, so the bounds must follow here.
    inner_->world.updateSingleAabb(part.object.get());
}

void BulletWorld::Remove(ColliderPart& part) {
    // Must come before the removal, which needs the bounds no more but WakeAround does. A trigger
    // holds nothing up, so nobody has to wake.
    if (!part.trigger) inner_->WakeAround(*part.object);
    inner_->world.removeCollisionObject(part.object.get());
    part.alone = false;
}

// ---- Bodies that move ----

void BulletWorld::Add(BodyPart& part) {
    const Body& body = part.body;
    for (ColliderPart* solid : part.solids) solid->shape->setUserPointer(solid);
    // Stands in for a body without colliders: a mass of 2 gives 0.2 about each axis. Bullet takes
    // an inertia of zero to mean that a body can't be turned.
    btVector3 inertia = btVector3(0.1f, 0.1f, 0.1f) * body.mass();
    if (part.solids.empty()) {
        part.shape = std::make_shared<btEmptyShape>();
    } else if (part.solids.size() == 1 && part.solids[0]->pose.IsNear(Pose())) {
        // A single collider that sits right at the body's pose needs no compound around it.
        part.shape = part.solids[0]->shape;
    } else {
        auto several = std::make_shared<btCompoundShape>();
        // The compound keeps plain pointers to the child shapes, so the colliders' shapes must
        // live as long as it is in use.
        for (const ColliderPart* solid : part.solids) several->addChildShape(Convert(solid->pose), solid->shape.get());
        part.shape = several;
    }
    if (!part.solids.empty()) part.shape->calculateLocalInertia(body.mass(), inertia);

    if (!part.object) {
        part.object = std::make_shared<btRigidBody>(body.mass(), nullptr, part.shape.get());
        part.object->setUserPointer(&part);
        part.object->setFriction(Friction);
        part.object->setRollingFriction(RollingFriction);
    }
    btRigidBody& rigid = RigidOf(part);
    const auto free = [&](Freeze x, Freeze y, Freeze z) {
        // 1 for a free axis and 0 for a frozen one: with only MoveY frozen the linear factor is
        // (1, 0, 1).
        return btVector3(!Has(body.frozen(), x), !Has(body.frozen(), y), !Has(body.frozen(), z));
    };
    rigid.setCollisionShape(part.shape.get());
    // The mass has to be above zero, as Bullet treats a body of mass 0 as static.
    rigid.setMassProps(body.mass(), inertia);
    rigid.setLinearFactor(free(Freeze::MoveX, Freeze::MoveY, Freeze::MoveZ));
    rigid.setAngularFactor(free(Freeze::TurnX, Freeze::TurnY, Freeze::TurnZ));
    // Comes after setMassProps, because it also works out the inertia in world axes, which
    // TurnedBy reads.
    rigid.setCenterOfMassTransform(Convert(part.pose));
    part.moves = true;
    inner_->world.addRigidBody(&rigid);
    // A body that is added again may have been asleep before. It starts awake, with the full
    // waiting time before it may fall asleep.
    rigid.forceActivationState(ACTIVE_TAG);
    rigid.setDeactivationTime(0);
}

void BulletWorld::Move(BodyPart& part) {
    btRigidBody& rigid = RigidOf(part);
    rigid.setCenterOfMassTransform(Convert(part.pose));
    rigid.activate();
    inner_->world.updateSingleAabb(&rigid);
}

void BulletWorld::Remove(BodyPart& part) {
    inner_->WakeAround(*part.object);
    inner_->world.removeRigidBody(&RigidOf(part));
    part.moves = false;
}

void BulletWorld::Wake(const BodyPart& part) { part.object->activate(); }
bool BulletWorld::IsAwake(const BodyPart& part) const { return part.object->isActive(); }
Vector3 BulletWorld::velocity(const BodyPart& part) const { return Convert(RigidOf(part).getLinearVelocity()); }
Vector3 BulletWorld::angularVelocity(const BodyPart& part) const { return Convert(RigidOf(part).getAngularVelocity()); }

void BulletWorld::SetMotion(const BodyPart& part, const Vector3& velocity, const Vector3& angularVelocity) {
    btRigidBody& rigid = RigidOf(part);
    // Bullet's setters don't apply the factors themselves, so without them a frozen body would
    // start to move. They don't wake the body either; that takes Wake or Move.
    rigid.setLinearVelocity(Convert(velocity) * rigid.getLinearFactor());
    rigid.setAngularVelocity(Convert(angularVelocity) * rigid.getAngularFactor());
}

Vector3 BulletWorld::TurnedBy(const BodyPart& part, const Vector3& impulse) const {
    // Gives the change in angular velocity that the angular impulse would cause at the body's
    // present rotation, and changes nothing. Frozen axes are left to SetMotion.
    return Convert(RigidOf(part).getInvInertiaTensorWorld() * Convert(impulse));
}

// ---- Joints ----

void BulletWorld::Tie(JointPart& part, const Pose& inOwn, const Pose& inOther) {
    auto tie = std::make_shared<btConeTwistConstraint>(RigidOf(*part.own), RigidOf(*part.other), Convert(inOwn),
                                                       Convert(inOther));
    const float swing = part.joint.swing * Math::RadiansPerDegree;
    // Bullet wants radians and counts each limit to both sides; equal swing limits make the cone
    // round, so 40 degrees becomes 0.698 twice.
    tie->setLimit(swing, swing, part.joint.twist * Math::RadiansPerDegree);
    // With `true` the two tied bodies don't collide with each other; the dispatcher learns of it
    // through checkCollideWith. The world doesn't own the constraint, so part.tie has to keep it
    // alive until Untie.
    inner_->world.addConstraint(tie.get(), true);
    part.tie = tie;
}

void BulletWorld::Untie(JointPart& part) {
    inner_->world.removeConstraint(part.tie.get());
    part.tie.reset();
}

// ---- A step ----

void BulletWorld::Step(float seconds, const std::vector<BodyPart*>& bodies) {
    // With 0 substeps Bullet makes one step of just this length, instead of saving up time for
    // steps of its own fixed length.
    inner_->world.stepSimulation(seconds, 0);
    ++inner_->dispatcher.step;
    for (BodyPart* part : bodies) {
        // A sleeping body hasn't moved, so its pose stands. The poses copied here are where the
        // next step's ways begin.
        if (part->moves && IsAwake(*part)) part->pose = Convert(part->object->getWorldTransform());
    }
}

void BulletWorld::FindTouches(Touches& touches) const {
    for (int i = 0; i < inner_->dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& manifold = *inner_->dispatcher.getManifoldByIndexInternal(i);
        if (manifold.getNumContacts() == 0) continue;
        const btManifoldPoint* deepest = &manifold.getContactPoint(0);
        for (int k = 1; k < manifold.getNumContacts(); ++k) {
            const btManifoldPoint& point = manifold.getContactPoint(k);
            // Distances are negative where things overlap, so the smallest is the deepest. Each
            // manifold yields one touch at most.
            if (point.getDistance() < deepest->getDistance()) deepest = &point;
        }
        const ColliderPart& a = Members(*manifold.getBody0()).at(deepest->m_index0);
        const ColliderPart& b = Members(*manifold.getBody1()).at(deepest->m_index1);
        const bool trigger = a.trigger || b.trigger;
        // Triggers need a real overlap. Solid things may be up to 0.01 apart, and a pair that
        // touches.Had() knows is kept while the manifold has any contact at all. At a gap of 0.015
        // a new pair is skipped but a known one stays, so touches don't flicker.
        if (deepest->getDistance() > (trigger ? 0 : TouchDistance) &&
            (trigger || !touches.Had(a.collider, b.collider))) {
            continue;
        }
        touches.Add({&a.collider, Convert(deepest->getPositionWorldOnA())},
                    {&b.collider, Convert(deepest->getPositionWorldOnB())}, Convert(deepest->m_normalWorldOnB));
    }
}

void BulletWorld::FindPassed(const ColliderPart& trigger, const Vector3& way, Touches& touches) const {
    struct Walk : btBroadphaseAabbCallback {
        Walk(const ColliderPart& trigger, const Vector3& way, Touches& touches)
            : trigger(trigger), way(way), touches(touches) {}

        bool process(const btBroadphaseProxy* proxy) override {
            for (const ColliderPart* part : Members(*proxy)) {
                if (!MayMeet(trigger, *part)) continue;
                // Each member gets a result of its own, so that a near one doesn't hide those
                // farther along the way.
                btCollisionWorld::ClosestConvexResultCallback met(from.getOrigin(), to.getOrigin());
                btCollisionWorld::objectQuerySingle(static_cast<const btConvexShape*>(trigger.shape.get()), from, to,
                                                    static_cast<btCollisionObject*>(proxy->m_clientObject),
                                                    part->shape.get(), Convert(part->worldPose()), met, 0);
                if (met.hasHit()) touches.AddPassed(trigger.collider, part->collider, way, met.m_closestHitFraction);
            }
            return true;
        }

        const ColliderPart& trigger;
        const Vector3& way;
        Touches& touches;
        // The trigger already stands at the end of its way, so the sweep starts one way back.
        const btTransform from = Convert(Pose(trigger.pose.position - way, trigger.pose.rotation));
        const btTransform to = Convert(trigger.pose);
    };
    if (!trigger.shape->isConvex()) return;
    Walk walk(trigger, way, touches);
    btVector3 min, max;
    trigger.shape->getAabb(walk.to, min, max);
    // Stretches the bounds at the end back over the whole way. For a way of (2, 0, -1) the lower x
    // drops by 2 and the upper z rises by 1.
    inner_->broadphase.aabbTest(min - Convert(Vector3::Max(way, Vector3::Zero)),
                                max - Convert(Vector3::Min(way, Vector3::Zero)), walk);
}

// ---- Queries ----

bool BulletWorld::CastRay(const Vector3& from, const Vector3& direction, const Question& question, RayHit& hit) const {
    // Ends the ray at the bounds of the whole world, since very long rays are less exact.
    btVector3 min, max;
    inner_->broadphase.getBroadphaseAabb(min, max);
    const btVector3 start = Convert(from);
    // The distance to the middle of the world plus half its diagonal reaches past everything in
    // it: 100 from the middle of a world with a diagonal of 40, the ray ends at 120. This needs a
    // direction of length 1. Even on a miss, hit.distance may come back shortened.
    hit.distance = Math::Min(hit.distance, start.distance((min + max) / 2) + min.distance(max) / 2);

    // The name of the namespace is needed, as the method's own name hides the free function.
    const ColliderPart* nearest = Engine::CastRay(inner_->broadphase, from, direction, question, hit);
    if (!nearest) return false;
    hit.collider = &nearest->collider;
    hit.point = from + direction * hit.distance;
    return true;
}

void BulletWorld::FindInSphere(const Vector3& center, float radius, const Question& question,
                               std::vector<Collider*>& found) const {
    struct Walk : btBroadphaseAabbCallback {
        Walk(const Vector3& center, float radius, const Question& question, std::vector<Collider*>& found)
            : center(center), radius(radius), question(question), found(found) {}

        bool process(const btBroadphaseProxy* proxy) override {
            for (ColliderPart* part : Members(*proxy)) {
                if (!question.Means(*part)) continue;
                const Vector3 local = part->worldPose().Inverse() * center;
                // The walk finds objects whose bounds touch the cube around the sphere; this exact
                // test drops those in its corners. Hits are appended, and what `found` already
                // held stays.
                if (Shapes::Reaches(local, radius, *part->shape)) found.push_back(&part->collider);
            }
            return true;
        }

        const Vector3& center;
        float radius;
        const Question& question;
        std::vector<Collider*>& found;
    };
    Walk walk(center, radius, question, found);
    const Vector3 reach = Vector3::One * radius;
    inner_->broadphase.aabbTest(Convert(center - reach), Convert(center + reach), walk);
}

bool BulletWorld::Sweep(const ColliderPart& part, const Vector3& direction, float& distance, Vector3& normal) const {
    if (!part.shape->isConvex()) return false;
    const btTransform from = Convert(part.worldPose());
    btTransform to = from;
    to.getOrigin() += Convert(direction * distance);
    Sweeper sweeper(part, to.getOrigin() - from.getOrigin());
    inner_->world.convexSweepTest(static_cast<const btConvexShape*>(part.shape.get()), from, to, sweeper);
    if (!sweeper.hasHit()) return false;
    // `distance` goes in as the longest way and comes out as the free one: 4 with a hit at a
    // fraction of 0.25 becomes 1. Where the method returns false, distance and normal keep their
    // values.
    distance *= sweeper.m_closestHitFraction;
    normal = Convert(sweeper.m_hitNormalWorld);
    return true;
}

} // namespace Engine
