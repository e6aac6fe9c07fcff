#include "engine/physics/Simulation.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <btBulletDynamicsCommon.h>

#include "engine/math/Quaternion.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RayHit.h"
#include "engine/physics/Shapes.h"
#include "engine/time/Time.h"

namespace Engine {

// Left-handed or right-handed is all the same to Bullet, as long as nobody mixes them.
namespace {

constexpr float MaxTurnSpeed = 7;      // radians a second: small things would spin madly
constexpr float SweptPart = 0.9f; // of the radius of a fast body: what it slides along isn't in its way
constexpr float TouchDistance = 0.01f; // resting bodies hover a little

btVector3 Convert(const Vector3& vector) { return {vector.x, vector.y, vector.z}; }
Vector3 Convert(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }
Quaternion Convert(const btQuaternion& turn) { return {turn.x(), turn.y(), turn.z(), turn.w()}; }

btTransform Pose(const Vector3& position, const Quaternion& rotation) {
    return btTransform(btQuaternion(rotation.x, rotation.y, rotation.z, rotation.w), Convert(position));
}
btTransform PoseOf(const Place& place) { return Pose(place.position(), place.rotation()); }

bool Near(const btTransform& a, const btTransform& b) {
    if (a.getOrigin().distance2(b.getOrigin()) > 1e-8f) return false;
    for (int row = 0; row < 3; ++row) {
        if (a.getBasis()[row].distance2(b.getBasis()[row]) > 1e-8f) return false;
    }
    return true;
}

bool SameNumbers(const Vector3& a, const Vector3& b) { return a.x == b.x && a.y == b.y && a.z == b.z; }

} // namespace

// A moving body stands in Bullet's world itself, with all its solid colliders. Every other collider stands there alone.
struct BodyPart {
    explicit BodyPart(Body& body) : body(body), rigid(body.mass(), nullptr, &nothing) { rigid.setUserPointer(this); }

    Body& body;
    std::vector<ColliderPart*> colliders;
    std::vector<ColliderPart*> solids;               // those that it stands for in Bullet's world
    btTransform toMass = btTransform::getIdentity(); // from the object to its centre of mass
    uint32_t seenVersion = 0;
    bool noted = false;
    bool stale = false;
    btEmptyShape nothing;
    std::optional<btCompoundShape> several;
    btRigidBody rigid;
};

struct ColliderPart {
    explicit ColliderPart(Collider& collider) : collider(collider) {
        object.setUserPointer(this);
        object.setActivationState(ISLAND_SLEEPING);
    }

    bool standsAlone() const { return object.getBroadphaseHandle() != nullptr; }
    bool isThere() const { return solidIn || standsAlone(); }
    bool moves() const { return solidIn != nullptr; }
    btTransform pose() const {
        return solidIn ? solidIn->rigid.getWorldTransform() * inMass : object.getWorldTransform();
    }

    Collider& collider;
    const CharacterBody* const walker = dynamic_cast<CharacterBody*>(&collider);
    ColliderPart* next = nullptr; // on the same object
    BodyPart* body = nullptr;     // that it is a part of
    BodyPart* solidIn = nullptr;  // the same, when that stands for it in Bullet's world
    std::shared_ptr<btCollisionShape> shape;
    btCollisionObject object;
    btTransform onBody = btTransform::getIdentity(); // from the body's object
    btTransform inMass = btTransform::getIdentity(); // from the body's centre of mass
    Vector3 scale;
    int layer = 0;
    bool trigger = false;
    bool wrapped = false;
    bool outdated = false; // the shape
    size_t noted = 0;       // its place in the list, from 1
    uint32_t stirredAt = 0; // the step before which it moved
    std::vector<ColliderPart*> ignored;
};

namespace {

bool IsIgnored(const ColliderPart& a, const ColliderPart& b) {
    return std::find(a.ignored.begin(), a.ignored.end(), &b) != a.ignored.end();
}

bool MayMeet(const ColliderPart& a, const ColliderPart& b) {
    if (!Simulation::rules.meets[a.layer].Has(b.layer)) return false;
    if (a.body == b.body && (a.body || (!a.walker && !b.walker))) return false; // one body, or two that never move
    if (!a.trigger && !b.trigger) {
        if (!a.moves() && !b.moves()) return false;
        if ((a.walker && !a.walker->detectsCollisions()) || (b.walker && !b.walker->detectsCollisions())) return false;
    }
    return !IsIgnored(a, b);
}

// What stands for one collider, or for all solid ones of a body.
std::span<ColliderPart* const> PartsOf(const btCollisionObject& object, ColliderPart*& one) {
    if (btRigidBody::upcast(&object)) return static_cast<BodyPart*>(object.getUserPointer())->solids;
    one = static_cast<ColliderPart*>(object.getUserPointer());
    return {&one, 1};
}

struct Filter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        ColliderPart *oneA, *oneB;
        for (const ColliderPart* partA : PartsOf(*static_cast<btCollisionObject*>(a->m_clientObject), oneA)) {
            for (const ColliderPart* partB : PartsOf(*static_cast<btCollisionObject*>(b->m_clientObject), oneB)) {
                if (MayMeet(*partA, *partB)) return true;
            }
        }
        return false;
    }
};

bool MayShapesMeet(const btCollisionShape* a, const btCollisionShape* b) {
    const auto* partA = static_cast<const ColliderPart*>(a->getUserPointer());
    const auto* partB = static_cast<const ColliderPart*>(b->getUserPointer());
    return !partA || !partB || MayMeet(*partA, *partB);
}

// Only what has moved is compared anew.
class Dispatcher : public btCollisionDispatcher {
public:
    using btCollisionDispatcher::btCollisionDispatcher;

    bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override {
        return (Wakes(*a, *b) | Wakes(*b, *a)) && a->checkCollideWith(b);
    }

    uint32_t step = 1;

private:
    bool Wakes(const btCollisionObject& object, const btCollisionObject& other) const {
        if (btRigidBody::upcast(&object)) return object.isActive();
        const auto& part = *static_cast<const ColliderPart*>(object.getUserPointer());
        if (part.stirredAt != step) return false;
        if (!part.trigger) other.activate();
        return true;
    }
};

} // namespace

struct JointPart {
    explicit JointPart(BodyJoint& joint) : joint(joint) {}

    BodyJoint& joint;
    std::optional<btConeTwistConstraint> tie; // while both bodies move
};

namespace {

// The first solid thing in the way of a collider.
struct Sweeper : btCollisionWorld::ClosestConvexResultCallback {
    Sweeper(const ColliderPart& own, const btVector3& from, const btVector3& to)
        : ClosestConvexResultCallback(from, to), own(own) {}

    bool needsCollision(btBroadphaseProxy* proxy) const override {
        ColliderPart* one = nullptr;
        for (const ColliderPart* part : PartsOf(*static_cast<btCollisionObject*>(proxy->m_clientObject), one)) {
            if (Blocks(*part)) return true;
        }
        return false;
    }

    bool Blocks(const ColliderPart& part) const {
        return !part.trigger && !(own.body && part.body == own.body) &&
               Simulation::rules.meets[own.layer].Has(part.layer) && !IsIgnored(own, part) &&
               !part.collider.object().IsBelow(own.collider.object());
    }

    const ColliderPart& own;
};

} // namespace

struct Simulation::Bullet {
    class World : public btDiscreteDynamicsWorld {
    public:
        using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;

        // Bullet itself holds up only fast bodies of a single collider.
        void integrateTransforms(btScalar seconds) override {
            for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
                btRigidBody& rigid = *m_nonStaticRigidBodies[i];
                const btVector3 way = rigid.getLinearVelocity() * seconds;
                if (!rigid.isActive() || !rigid.getCollisionShape()->isCompound() || rigid.getCcdMotionThreshold() == 0 ||
                    way.length2() < rigid.getCcdSquareMotionThreshold()) {
                    continue;
                }
                const float free = FreePart(*static_cast<BodyPart*>(rigid.getUserPointer()), way);
                if (free == 1) continue;
                slowed_.emplace_back(&rigid, rigid.getLinearVelocity());
                rigid.setLinearVelocity(rigid.getLinearVelocity() * free);
            }
            btDiscreteDynamicsWorld::integrateTransforms(seconds);
            for (const auto& [rigid, velocity] : slowed_) rigid->setLinearVelocity(velocity);
            slowed_.clear();
        }

        float FreePart(const BodyPart& part, const btVector3& way) const {
            float free = 1;
            for (const ColliderPart* solid : part.solids) {
                const btSphereShape core(Shapes::InnerRadius(*solid->shape) * SweptPart);
                const btTransform from(btQuaternion::getIdentity(), solid->pose().getOrigin());
                const btTransform to(btQuaternion::getIdentity(), from.getOrigin() + way);
                Sweeper sweeper(*solid, from.getOrigin(), to.getOrigin());
                convexSweepTest(&core, from, to, sweeper);
                free = Math::Min(free, sweeper.m_closestHitFraction);
            }
            return free;
        }

        // The others got their bounds when they moved.
        void updateAabbs() override {
            for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
                if (m_nonStaticRigidBodies[i]->isActive()) updateSingleAabb(m_nonStaticRigidBodies[i]);
            }
        }

    private:
        std::vector<std::pair<btRigidBody*, btVector3>> slowed_;
    };

    Bullet() {
        broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
        world.setGravity({0, 0, 0}); // added with the other forces
        gCompoundChildShapePairCallback = gCompoundCompoundChildShapePairCallback = &MayShapesMeet;
    }

    Filter filter;
    btDefaultCollisionConfiguration configuration;
    Dispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    World world{&dispatcher, &broadphase, &solver, &configuration};
};

// ---- Its life ----

namespace {
Simulation* theOne = nullptr;
}

std::shared_ptr<Simulation> Simulation::Share() {
    static std::weak_ptr<Simulation> shared;
    std::shared_ptr<Simulation> simulation = shared.lock();
    if (!simulation) shared = simulation = std::make_shared<Simulation>();
    return simulation;
}

Simulation* Simulation::current() { return theOne; }

Simulation::Simulation() : bullet_(std::make_unique<Bullet>()) {
    theOne = this;
    World::Current().SetStage(Stage::Simulation, [] {
        if (theOne) theOne->Step();
    });
}

Simulation::~Simulation() { theOne = nullptr; }

// ---- Colliders and bodies come, change and go ----

Simulation::Seat& Simulation::SeatOf(const Object& object) {
    if (object.slot() >= seats_.size()) seats_.resize(std::max<size_t>(object.slot() + 1, seats_.size() * 2));
    return seats_[object.slot()];
}

BodyPart* Simulation::BodyAbove(const Object& object) const {
    for (const Object* each = &object; each; each = each->parent()) {
        if (each->slot() < seats_.size() && seats_[each->slot()].body) return seats_[each->slot()].body;
    }
    return nullptr;
}

void Simulation::Enter(Collider& collider) {
    std::shared_ptr<ColliderPart>& part = *collider.part_;
    if (!part) part = std::make_shared<ColliderPart>(collider);
    part->next = std::exchange(SeatOf(collider.object()).collider, part.get());
    Note(collider);
}

void Simulation::Leave(Collider& collider) {
    ColliderPart& part = **collider.part_;
    ColliderPart** link = &SeatOf(collider.object()).collider;
    while (*link != &part) link = &(*link)->next;
    *link = part.next;

    TakeOut(part);
    Join(part, nullptr);
    for (ColliderPart* other : part.ignored) std::erase(other->ignored, &part);
    part.ignored.clear();
    if (part.noted) noted_[part.noted - 1] = nullptr;
    part.noted = 0;
    touches_.Drop(collider);
}

void Simulation::Note(Collider& collider) {
    if (!collider.running()) return;
    ColliderPart& part = **collider.part_;
    if (part.noted) return;
    noted_.push_back(&part);
    part.noted = noted_.size();
}

void Simulation::Reshape(Collider& collider) {
    if (!*collider.part_) return;
    (*collider.part_)->outdated = true;
    Note(collider);
}

void Simulation::Enter(Body& body) {
    std::shared_ptr<BodyPart>& part = *body.part_;
    if (!part) part = std::make_shared<BodyPart>(body);
    Seat& seat = SeatOf(body.object());
    if (!seat.body) seat.body = part.get();
    bodies_.push_back(part.get());
    ChangeKind(body);
}

void Simulation::Leave(Body& body) {
    BodyPart& part = **body.part_;
    Seat& seat = SeatOf(body.object());
    if (seat.body == &part) seat.body = nullptr;
    Disassemble(part);
    while (!part.colliders.empty()) {
        ColliderPart& collider = *part.colliders.back();
        TakeOut(collider);
        Join(collider, nullptr);
        Note(collider.collider);
    }
    std::erase(bodies_, &part);
    std::erase(notedBodies_, &part);
    std::erase(staleBodies_, &part);
    part.noted = part.stale = false;
}

void Simulation::Note(Body& body) {
    if (!body.running()) return;
    BodyPart& part = **body.part_;
    if (!std::exchange(part.noted, true)) notedBodies_.push_back(&part);
}

void Simulation::Rebuild(Body& body) {
    if (body.running()) MarkStale(**body.part_);
}

void Simulation::MarkStale(BodyPart& part) {
    if (!std::exchange(part.stale, true)) staleBodies_.push_back(&part);
}

void Simulation::ChangeKind(Body& body) {
    if (!body.running()) return;
    MarkStale(**body.part_);
    body.object().ForEachBelow([this](const Object& each) {
        for (ColliderPart* part = SeatOf(each).collider; part; part = part->next) Note(part->collider);
    });
}

void Simulation::Wake(Body& body) {
    if (*body.part_) (*body.part_)->rigid.activate();
}

void Simulation::Enter(BodyJoint& joint) {
    std::shared_ptr<JointPart>& part = *joint.part_;
    if (!part) part = std::make_shared<JointPart>(joint);
    joints_.push_back(part.get());
}

void Simulation::Leave(BodyJoint& joint) {
    JointPart& part = **joint.part_;
    Untie(part);
    std::erase(joints_, &part);
}

void Simulation::Ignore(Collider& a, Collider& b, bool ignore) {
    ColliderPart& partA = **a.part_;
    ColliderPart& partB = **b.part_;
    const auto found = std::find(partA.ignored.begin(), partA.ignored.end(), &partB);
    if (ignore == (found != partA.ignored.end())) return;
    if (ignore) {
        partA.ignored.push_back(&partB);
        partB.ignored.push_back(&partA);
    } else {
        partA.ignored.erase(found);
        std::erase(partB.ignored, &partA);
    }
    Refilter(partA);
}

void Simulation::Refilter() {
    for (const Seat& seat : seats_) {
        for (ColliderPart* part = seat.collider; part; part = part->next) Refilter(*part);
    }
}

// What comes back is paired anew.
void Simulation::Refilter(ColliderPart& part) {
    TakeOut(part);
    Note(part.collider);
}

// ---- What was noted is taken over ----

void Simulation::Sync() {
    for (BodyPart* part : notedBodies_) Follow(*part);
    notedBodies_.clear();
    for (ColliderPart* part : noted_) {
        if (part) Settle(*part);
    }
    noted_.clear();
    for (BodyPart* part : staleBodies_) Assemble(*part);
    staleBodies_.clear();
}

// The object of a moving body was put somewhere else.
void Simulation::Follow(BodyPart& part) {
    part.noted = false;
    const Place& place = part.body.place();
    if (!part.rigid.isInWorld() || place.version() == part.seenVersion) return;
    part.seenVersion = place.version();
    part.rigid.setCenterOfMassTransform(PoseOf(place) * part.toMass);
    part.rigid.activate();
    bullet_->world.updateSingleAabb(&part.rigid);
}

void Simulation::Settle(ColliderPart& part) {
    part.noted = 0;
    const Collider& collider = part.collider;
    const Place& place = collider.place();
    BodyPart* body = BodyAbove(collider.object());
    const bool moves = body && !body->body.kinematic_ && !collider.trigger_;
    const bool wrapped = body || collider.trigger_;
    const Vector3 scale = place.scale();
    const bool same = part.isThere() && !part.outdated && part.body == body && part.moves() == moves &&
                      part.trigger == collider.trigger_ && part.layer == collider.object().layer() &&
                      part.wrapped == wrapped && SameNumbers(part.scale, scale);
    if (!same) {
        TakeOut(part);
        Join(part, body);
        if (!part.shape || part.outdated || part.wrapped != wrapped || !SameNumbers(part.scale, scale)) {
            part.shape = collider.MakeShape(scale, wrapped);
            part.shape->setUserPointer(&part);
            part.object.setCollisionShape(part.shape.get());
        }
        part.outdated = false;
        part.wrapped = wrapped;
        part.scale = scale;
        part.layer = collider.object().layer();
        part.trigger = collider.trigger_;
    }
    const btTransform pose = Pose(place.PointToWorld(collider.shapeCenter()), place.rotation());
    if (moves) {
        const btTransform onBody = PoseOf(body->body.place()).inverseTimes(pose);
        if (same && Near(onBody, part.onBody)) return;
        part.onBody = onBody;
        MarkStale(*body);
        return;
    }
    part.stirredAt = bullet_->dispatcher.step;
    part.object.setWorldTransform(pose);
    if (same) {
        bullet_->world.updateSingleAabb(&part.object);
    } else {
        const int response = part.trigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0;
        part.object.setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT | response);
        bullet_->world.addCollisionObject(&part.object);
    }
}

void Simulation::Join(ColliderPart& part, BodyPart* body) {
    if (part.body == body) return;
    if (part.body) std::erase(part.body->colliders, &part);
    part.body = body;
    if (body) body->colliders.push_back(&part);
}

void Simulation::TakeOut(ColliderPart& part) {
    if (part.standsAlone()) {
        if (!part.trigger) WakeAround(part.object);
        bullet_->world.removeCollisionObject(&part.object);
    } else if (part.solidIn) {
        MarkStale(*part.solidIn);
        Disassemble(*part.solidIn);
    }
}

// What rests on it begins to fall.
void Simulation::WakeAround(const btCollisionObject& object) {
    struct Waker : btBroadphaseAabbCallback {
        bool process(const btBroadphaseProxy* proxy) override {
            static_cast<btCollisionObject*>(proxy->m_clientObject)->activate();
            return true;
        }
    } waker;
    const btVector3 reach(0.1f, 0.1f, 0.1f);
    const btBroadphaseProxy& proxy = *object.getBroadphaseHandle();
    bullet_->broadphase.aabbTest(proxy.m_aabbMin - reach, proxy.m_aabbMax + reach, waker);
}

void Simulation::Disassemble(BodyPart& part) {
    if (!part.rigid.isInWorld()) return;
    for (JointPart* joint : joints_) {
        if (joint->tie && (&joint->tie->getRigidBodyA() == &part.rigid || &joint->tie->getRigidBodyB() == &part.rigid)) {
            Untie(*joint);
        }
    }
    WakeAround(part.rigid);
    bullet_->world.removeRigidBody(&part.rigid);
    for (ColliderPart* solid : part.solids) solid->solidIn = nullptr;
    part.solids.clear();
}

namespace {

// Colliders weigh by the size of their bounds.
btVector3 MiddleOf(const std::vector<ColliderPart*>& solids) {
    btVector3 sum(0, 0, 0);
    float volumes = 0;
    for (const ColliderPart* solid : solids) {
        btVector3 min, max;
        solid->shape->getAabb(btTransform::getIdentity(), min, max);
        const btVector3 size = max - min;
        const float volume = size.x() * size.y() * size.z() + 1e-9f;
        sum += solid->onBody.getOrigin() * volume;
        volumes += volume;
    }
    return sum / volumes;
}

} // namespace

void Simulation::Assemble(BodyPart& part) {
    part.stale = false;
    Disassemble(part);
    const Body& body = part.body;
    if (body.kinematic_) return;
    const Place& place = body.place();
    for (ColliderPart* collider : part.colliders) {
        if (!collider->trigger) part.solids.push_back(collider);
    }
    std::sort(part.solids.begin(), part.solids.end(),
              [](const ColliderPart* a, const ColliderPart* b) { return a->collider.id() < b->collider.id(); });

    // A lone collider is the body's own shape, which is faster and can be swept.
    btCollisionShape* shape = &part.nothing;
    part.toMass.setIdentity();
    btVector3 inertia = btVector3(0.1f, 0.1f, 0.1f) * body.mass_;
    if (part.solids.size() == 1 && !body.massCenter_) {
        part.toMass = part.solids[0]->onBody;
        shape = part.solids[0]->shape.get();
    } else if (!part.solids.empty()) {
        part.toMass.setOrigin(body.massCenter_ ? PoseOf(place).invXform(Convert(place.PointToWorld(*body.massCenter_)))
                                               : MiddleOf(part.solids));
        part.several.emplace();
        for (const ColliderPart* solid : part.solids) {
            part.several->addChildShape(part.toMass.inverseTimes(solid->onBody), solid->shape.get());
        }
        shape = &*part.several;
    }
    if (!part.solids.empty()) shape->calculateLocalInertia(body.mass_, inertia);
    for (ColliderPart* solid : part.solids) {
        solid->solidIn = &part;
        solid->inMass = part.toMass.inverseTimes(solid->onBody);
    }

    btRigidBody& rigid = part.rigid;
    rigid.setCollisionShape(shape);
    rigid.setMassProps(body.mass_, inertia);
    const auto factor = [&](Freeze x, Freeze y, Freeze z) {
        return btVector3(!Has(body.frozen_, x), !Has(body.frozen_, y), !Has(body.frozen_, z));
    };
    rigid.setLinearFactor(factor(Freeze::MoveX, Freeze::MoveY, Freeze::MoveZ));
    rigid.setAngularFactor(factor(Freeze::TurnX, Freeze::TurnY, Freeze::TurnZ));
    const float inner = body.detection_ == Detection::Discrete ? 0 : Shapes::InnerRadius(*shape);
    rigid.setCcdMotionThreshold(inner);
    rigid.setCcdSweptSphereRadius(inner * SweptPart);
    rigid.setCenterOfMassTransform(PoseOf(place) * part.toMass);
    part.seenVersion = place.version();
    bullet_->world.addRigidBody(&rigid);
    rigid.forceActivationState(ACTIVE_TAG);
    rigid.setDeactivationTime(0);
}

void Simulation::Tie(JointPart& part) {
    const BodyJoint& joint = part.joint;
    if (part.tie || !joint.own_ || !joint.other) return;
    BodyPart* own = joint.own_->part_->get();
    BodyPart* other = joint.other->part_->get();
    if (!own || !other || !own->rigid.isInWorld() || !other->rigid.isInWorld()) return;

    const Place& place = joint.place();
    const btVector3 anchor = PoseOf(place).invXform(Convert(place.PointToWorld(joint.anchor)));
    const btTransform onOwn = Pose(Convert(anchor), Quaternion::FromTo(Vector3::Right, joint.axis));
    const btTransform onOther = Pose(joint.restPosition_, joint.restRotation_) * onOwn;
    part.tie.emplace(own->rigid, other->rigid, own->toMass.inverseTimes(onOwn), other->toMass.inverseTimes(onOther));
    const float swing = joint.swing * Math::RadiansPerDegree;
    part.tie->setLimit(swing, swing, joint.twist * Math::RadiansPerDegree);
    bullet_->world.addConstraint(&*part.tie, true);
}

void Simulation::Untie(JointPart& part) {
    if (!part.tie) return;
    bullet_->world.removeConstraint(&*part.tie);
    part.tie.reset();
}

// ---- A physics step ----

void Simulation::Step() {
    const float seconds = Time::physicsStep();
    for (BodyPart* part : bodies_) {
        Body::Pending& pending = *part->body.pending_;
        if (pending.position) part->body.place().setPosition(*pending.position);
        if (pending.rotation) part->body.place().setRotation(*pending.rotation);
        pending.position.reset();
        pending.rotation.reset();
    }
    Sync();
    for (JointPart* part : joints_) Tie(*part);
    for (BodyPart* part : bodies_) Load(*part, seconds);
    bullet_->world.stepSimulation(seconds, 0);
    ++bullet_->dispatcher.step;
    for (BodyPart* part : bodies_) Store(*part);
    for (bool again = true; again;) {
        again = false;
        for (BodyPart* part : bodies_) {
            if (!part->rigid.isInWorld() || part->body.place().version() == part->seenVersion) continue;
            PutObject(*part); // one above it has dragged it along
            again = true;
        }
    }
    FindTouches();
    touches_.Report();
}

void Simulation::Load(BodyPart& part, float seconds) {
    Body& body = part.body;
    btRigidBody& rigid = part.rigid;
    const Vector3 turn = std::exchange(body.pending_->turn, Vector3::Zero);
    if (!rigid.isInWorld() || !rigid.isActive()) return;
    Vector3 velocity = body.velocity_;
    if (body.gravity_) velocity += rules.gravity * seconds;
    rigid.setLinearVelocity(Convert(velocity * Math::Max(1 - body.drag_ * seconds, 0)));
    const Vector3 turning = body.angularVelocity_ + Convert(rigid.getInvInertiaTensorWorld() * Convert(turn));
    rigid.setAngularVelocity(
        Convert(Vector3::ClampLength(turning, MaxTurnSpeed) * Math::Max(1 - body.angularDrag_ * seconds, 0)));
}

void Simulation::Store(BodyPart& part) {
    if (!part.rigid.isInWorld()) return;
    Body& body = part.body;
    body.velocity_ = Convert(part.rigid.getLinearVelocity());
    body.angularVelocity_ = Convert(part.rigid.getAngularVelocity());
    if (part.rigid.isActive()) PutObject(part);
}

void Simulation::PutObject(BodyPart& part) {
    const btTransform pose = part.rigid.getWorldTransform() * part.toMass.inverse();
    part.body.place().Set(Convert(pose.getOrigin()), Convert(pose.getRotation()));
    part.seenVersion = part.body.place().version();
}

void Simulation::FindTouches() {
    const auto partAt = [](const btCollisionObject& object, int index) -> ColliderPart& {
        ColliderPart* one = nullptr;
        const std::span<ColliderPart* const> parts = PartsOf(object, one);
        return *parts[parts.size() > 1 && index >= 0 ? static_cast<size_t>(index) : 0];
    };
    touches_.Begin();
    for (int i = 0; i < bullet_->dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& manifold = *bullet_->dispatcher.getManifoldByIndexInternal(i);
        if (manifold.getNumContacts() == 0) continue;
        const btManifoldPoint* deepest = &manifold.getContactPoint(0);
        for (int k = 1; k < manifold.getNumContacts(); ++k) {
            const btManifoldPoint& point = manifold.getContactPoint(k);
            if (point.getDistance() < deepest->getDistance()) deepest = &point;
        }
        const ColliderPart& a = partAt(*manifold.getBody0(), deepest->m_index0);
        const ColliderPart& b = partAt(*manifold.getBody1(), deepest->m_index1);
        const bool trigger = a.trigger || b.trigger;
        const bool touch = deepest->getDistance() <= (trigger ? 0 : TouchDistance) ||
                           (!trigger && touches_.Had(a.collider, b.collider));
        if (!touch) continue;
        touches_.Add(a.collider, b.collider, Convert(deepest->getPositionWorldOnB()),
                     Convert(deepest->m_normalWorldOnB));
    }
}

// ---- Questions ----

namespace {

bool IsMeant(const ColliderPart& part, const Simulation::Question& question) {
    return question.layers.Has(part.layer) && (question.triggers || !part.trigger);
}

Vector3 Turn(const btMatrix3x3& by, const Vector3& vector) { return Convert(by * Convert(vector)); }

} // namespace

bool Simulation::CastRay(const Vector3& from, const Vector3& direction, const Question& question, RayHit& hit) {
    struct Walk : btBroadphaseRayCallback {
        bool process(const btBroadphaseProxy* proxy) override {
            ColliderPart* one = nullptr;
            for (ColliderPart* part : PartsOf(*static_cast<btCollisionObject*>(proxy->m_clientObject), one)) {
                if (!IsMeant(*part, question)) continue;
                const btTransform pose = part->pose();
                const btMatrix3x3 toLocal = pose.getBasis().transpose();
                const Vector3 start = Convert(toLocal * (from - pose.getOrigin()));
                Vector3 normal;
                if (!Shapes::Enters(start, Convert(toLocal * direction), *part->shape, hit.distance, normal)) continue;
                nearest = part;
                hit.normal = Turn(pose.getBasis(), normal);
            }
            return true;
        }
        Walk(const btVector3& from, const btVector3& direction, const Question& question, RayHit& hit)
            : from(from), direction(direction), question(question), hit(hit) {}

        btVector3 from;
        btVector3 direction;
        const Question& question;
        RayHit& hit;
        ColliderPart* nearest = nullptr;
    };

    Sync();
    btVector3 min, max;
    bullet_->broadphase.getBroadphaseAabb(min, max);
    const btVector3 start = Convert(from);
    const float farthest = start.distance((min + max) / 2) + min.distance(max) / 2;
    hit.distance = Math::Min(hit.distance, farthest);

    Walk walk(start, Convert(direction), question, hit);
    for (int axis = 0; axis < 3; ++axis) {
        walk.m_rayDirectionInverse[axis] = direction[axis] == 0 ? 1e18f : 1 / direction[axis];
        walk.m_signs[axis] = walk.m_rayDirectionInverse[axis] < 0;
    }
    walk.m_lambda_max = hit.distance;
    bullet_->broadphase.rayTest(start, start + walk.direction * hit.distance, walk);
    if (!walk.nearest) return false;
    hit.collider = &walk.nearest->collider;
    hit.point = from + direction * hit.distance;
    return true;
}

void Simulation::FindInSphere(const Vector3& center, float radius, const Question& question,
                              std::vector<Collider*>& found) {
    struct Walk : btBroadphaseAabbCallback {
        bool process(const btBroadphaseProxy* proxy) override {
            ColliderPart* one = nullptr;
            for (ColliderPart* part : PartsOf(*static_cast<btCollisionObject*>(proxy->m_clientObject), one)) {
                if (!IsMeant(*part, question)) continue;
                const Vector3 local = Convert(part->pose().invXform(center));
                if (Shapes::Reaches(local, radius, *part->shape)) found.push_back(&part->collider);
            }
            return true;
        }
        Walk(const btVector3& center, float radius, const Question& question, std::vector<Collider*>& found)
            : center(center), radius(radius), question(question), found(found) {}

        btVector3 center;
        float radius;
        const Question& question;
        std::vector<Collider*>& found;
    };

    Sync();
    Walk walk(Convert(center), radius, question, found);
    const btVector3 reach(radius, radius, radius);
    bullet_->broadphase.aabbTest(walk.center - reach, walk.center + reach, walk);
    std::sort(found.begin(), found.end(), [](const Collider* a, const Collider* b) { return a->id() < b->id(); });
}

bool Simulation::Sweep(const Collider& collider, const Vector3& direction, float& distance, Vector3& normal) {
    Sync();
    const ColliderPart& own = **collider.part_;
    if (!own.shape->isConvex()) return false;
    const btTransform from = own.pose();
    const btTransform to(from.getBasis(), from.getOrigin() + Convert(direction * distance));
    Sweeper search(own, from.getOrigin(), to.getOrigin());
    bullet_->world.convexSweepTest(static_cast<const btConvexShape*>(own.shape.get()), from, to, search);
    if (!search.hasHit()) return false;
    distance *= search.m_closestHitFraction;
    normal = Convert(search.m_hitNormalWorld);
    return true;
}

Body* Simulation::BodyOf(const Collider& collider) {
    BodyPart* part = BodyAbove(collider.object());
    return part ? &part->body : nullptr;
}

Vector3 Simulation::MassCenter(const Body& body) {
    Sync();
    const BodyPart* part = body.part_->get();
    if (!part || !part->rigid.isInWorld()) return body.place().position();
    return Convert(part->rigid.getCenterOfMassPosition());
}

Vector3 Simulation::NearestPoint(const Body& body, const Vector3& point) {
    Sync();
    const BodyPart* part = body.part_->get();
    if (!part || part->colliders.empty()) return body.place().position();
    Vector3 nearest;
    float least = Math::Infinity;
    for (const ColliderPart* each : part->colliders) {
        const Vector3 candidate = each->collider.bounds().Nearest(point);
        const float distance = (candidate - point).squaredLength();
        if (distance >= least) continue;
        least = distance;
        nearest = candidate;
    }
    return nearest;
}

} // namespace Engine
