/*
 * Carries changes of colliders, bodies, joints and wheels into the physics world, and brings the
 * resulting motion back to the objects. Notes collect in three queues, for moved bodies, for
 * colliders and for stale bodies, which Now() empties in that order. A collider is either added to
 * the world alone or as one of the solids of a moving body. Step() drives the whole cycle: pending
 * moves, Now(), joints, velocities, the world's own step, then places and touch reports.
 */
#include "engine/physics/Simulation.h"

#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BodyJoint.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Shapes.h"
#include "engine/physics/Vehicle.h"
#include "engine/physics/Wheel.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

constexpr float MaxTurnSpeed = 7; // radians a second; without a limit small things would spin too fast

// The comparison is exact, so even the smallest change of scale makes Settle build a new shape.
bool SameNumbers(const Vector3& a, const Vector3& b) { return a.x == b.x && a.y == b.y && a.z == b.z; }

// The average of the colliders' middles, weighted by the volume of their bounds.
Vector3 MiddleOf(const std::vector<ColliderPart*>& solids) {
    Vector3 sum;
    float weights = 0;
    for (const ColliderPart* solid : solids) {
        const Vector3 size = solid->collider.bounds().size();
        // The tiny extra keeps the weight of a flat collider above 0. With volumes 2 at x = 0 and
        // 1 at x = 3 the middle is (0 * 2 + 3 * 1) / 3 = 1.
        const float weight = size.x * size.y * size.z + 1e-9f;
        sum += solid->onBody * solid->middle * weight;
        weights += weight;
    }
    // Without solids the weights stay 0, and the body's own origin is the middle.
    return weights == 0 ? Vector3::Zero : sum / weights;
}

} // namespace

Simulation& Simulation::Current() {
    static Simulation* simulation = [] {
        // The callback asks for Current() when it runs. Calling it right here would enter the
        // static's initialisation a second time.
        World::Current().SetStage(Stage::Simulation, [] { Current().Step(); });
        return new Simulation; // never deleted: static objects may still use it after main
    }();
    return *simulation;
}

// ---- Colliders and bodies are added, changed and removed ----

Simulation::Seat& Simulation::SeatOf(const Object& object) {
    // Grows to at least double, so that rising slots cause few moves: at size 8, slot 8 gives 16
    // seats and slot 40 gives 41. A returned reference holds only until the list grows again.
    if (object.slot() >= seats_.size()) seats_.resize(std::max<size_t>(object.slot() + 1, seats_.size() * 2));
    return seats_[object.slot()];
}

// The search starts at the object itself, and the nearest body wins. Being const, it cannot grow
// the list, so a slot beyond the end counts as an empty seat.
BodyPart* Simulation::BodyAbove(const Object& object) const {
    for (const Object* each = &object; each; each = each->parent()) {
        if (each->slot() < seats_.size() && seats_[each->slot()].body) return seats_[each->slot()].body;
    }
    return nullptr;
}

// The first collider or body gets a new physics world, so that a scene that is loaded again runs exactly as before.
void Simulation::Count() {
    // Each Enter of a collider or body must be matched by one Leave, or the count does not get
    // back to 0. Joints and wheels are not counted.
    if (count_++ == 0) world_.Renew();
}

Vector3 Simulation::CenterOf(const Collider& collider) { return collider.place().PointToWorld(collider.shapeCenter()); }

void Simulation::Enter(Collider& collider) {
    Count();
    std::shared_ptr<ColliderPart>& part = *collider.part_;
    // Leave keeps the part, so a collider that is enabled again can go on with its old shape if
    // nothing about it has changed.
    if (!part) part = std::make_shared<ColliderPart>(collider);
    part->next = std::exchange(SeatOf(collider.object()).collider, part.get());
    // Without this the next sweep would count the way from where the collider was before it was
    // disabled.
    part->lastPosition = CenterOf(collider);
    Note(collider);
}

void Simulation::Leave(Collider& collider) {
    ColliderPart& part = **collider.part_;
    // Walks along the links rather than the parts, so the first part is unhooked like the others.
    // The part must be in the list, as there is no check for the end.
    ColliderPart** link = &SeatOf(collider.object()).collider;
    while (*link != &part) link = &(*link)->next;
    *link = part.next;

    TakeOut(part);
    // The body must lose the collider too, or the next Assemble would make it solid again.
    Join(part, nullptr);
    for (ColliderPart* other : part.ignored) std::erase(other->ignored, &part);
    part.ignored.clear();
    // `noted` is the index plus 1, and 0 means not noted: a part with 3 sits in noted_[2]. The
    // entry is emptied, not erased, so that the indices of the others stay right.
    if (part.noted) noted_[part.noted - 1] = nullptr;
    part.noted = 0;
    touches_.Drop(collider);
    --count_;
}

void Simulation::Note(Collider& collider) {
    if (!collider.running()) return;
    ColliderPart& part = **collider.part_;
    if (part.noted) return;
    noted_.push_back(&part);
    part.noted = noted_.size();
}

// The shape is marked outdated even while the collider is disabled, when Note does nothing, so the
// next Enter builds a new one. Resetting the last position keeps a shifted centre from looking
// like a way travelled.
void Simulation::Reshape(Collider& collider) {
    if (!*collider.part_) return;
    (*collider.part_)->outdated = true;
    (*collider.part_)->lastPosition = CenterOf(collider);
    Note(collider);
}

void Simulation::Enter(Body& body) {
    Count();
    std::shared_ptr<BodyPart>& part = *body.part_;
    if (!part) part = std::make_shared<BodyPart>(body);
    Seat& seat = SeatOf(body.object());
    // A body that already has the seat keeps it, and BodyAbove goes on finding that one.
    if (!seat.body) seat.body = part.get();
    bodies_.push_back(part.get());
    ChangeKind(body);
}

void Simulation::Leave(Body& body) {
    BodyPart& part = **body.part_;
    Seat& seat = SeatOf(body.object());
    if (seat.body == &part) seat.body = nullptr;
    Disassemble(part);
    // Join takes the collider off this list, which ends the loop. Once noted, the collider looks
    // for another body further up, or stands alone.
    while (!part.colliders.empty()) {
        ColliderPart& collider = *part.colliders.back();
        TakeOut(collider);
        Join(collider, nullptr);
        Note(collider.collider);
    }
    std::erase(bodies_, &part);
    // The queues hold plain pointers, so the part must leave them. The flags are cleared with
    // them, or a later Enter could not queue it again.
    std::erase(notedBodies_, &part);
    std::erase(staleBodies_, &part);
    part.noted = part.stale = false;
    --count_;
}

void Simulation::Note(Body& body) {
    if (!body.running()) return;
    BodyPart& part = **body.part_;
    if (!std::exchange(part.noted, true)) notedBodies_.push_back(&part);
}

void Simulation::Rebuild(Body& body) {
    if (body.running()) MarkStale(**body.part_);
}

// The flag keeps the body from being queued twice. Assemble clears it.
void Simulation::MarkStale(BodyPart& part) {
    if (!std::exchange(part.stale, true)) staleBodies_.push_back(&part);
}

void Simulation::ChangeKind(Body& body) {
    if (!body.running()) return;
    MarkStale(**body.part_);
    // Whether a collider is solid in the body or stands alone depends on the kind, so the
    // colliders below must be settled again.
    body.object().ForEachBelow([this](const Object& each) {
        for (ColliderPart* part = SeatOf(each).collider; part; part = part->next) Note(part->collider);
    });
}

void Simulation::Wake(Body& body) {
    if (body.running() && (*body.part_)->moves) world_.Wake(**body.part_);
}

void Simulation::Enter(BodyJoint& joint) {
    std::shared_ptr<JointPart>& part = *joint.part_;
    if (!part) part = std::make_shared<JointPart>(joint);
    // The joint is only listed here. Step ties it as soon as both bodies move.
    joints_.push_back(part.get());
}

void Simulation::Leave(BodyJoint& joint) {
    JointPart& part = **joint.part_;
    if (part.tie) world_.Untie(part);
    std::erase(joints_, &part);
}

void Simulation::Enter(Wheel& wheel) {
    wheels_.push_back(&wheel);
    // The vehicle is built in Assemble from the wheels found then, so a new wheel needs a new
    // assembly.
    if (BodyPart* body = BodyAbove(wheel.object())) MarkStale(*body);
}

void Simulation::Leave(Wheel& wheel) {
    std::erase(wheels_, &wheel);
    for (BodyPart* body : bodies_) {
        // Asks the vehicles and not the hierarchy, in which the wheel may have a different place
        // by now. The vehicle goes at once, so that it does not step with a wheel that has left.
        if (!body->vehicle || !body->vehicle->Has(wheel)) continue;
        Disassemble(*body);
        MarkStale(*body);
    }
}

void Simulation::Ignore(Collider& a, Collider& b, bool ignore) {
    ColliderPart& partA = **a.part_;
    ColliderPart& partB = **b.part_;
    const auto found = std::find(partA.ignored.begin(), partA.ignored.end(), &partB);
    // Stops when nothing would change, which also keeps a pair from being listed twice. Both lists
    // must always agree, because Leave clears the other side through its own.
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

// Takes the collider out, so that it is added again and paired by the new rules.
void Simulation::Refilter(ColliderPart& part) {
    // A solid takes its whole body apart. Its fellow solids then belong to no body, so a further
    // call for one of them has nothing left to take out.
    TakeOut(part);
    Note(part.collider);
}

// ---- Noted changes are applied ----

const BulletWorld& Simulation::Now() {
    for (BodyPart* part : notedBodies_) Follow(*part);
    notedBodies_.clear();
    for (size_t i = 0; i < noted_.size(); ++i) { // the list may grow: reading a transform can cause layout
        if (noted_[i]) Settle(*noted_[i]);
    }
    noted_.clear();
    // This must come last, since settling colliders changes the bodies' lists and marks bodies as
    // stale.
    for (BodyPart* part : staleBodies_) Assemble(*part);
    staleBodies_.clear();
    return world_;
}

// Moves the body in the physics world if its object has been moved.
void Simulation::Follow(BodyPart& part) {
    part.noted = false;
    const Place& place = part.body.place();
    // PutObject records the version it leaves behind, so the simulation's own writes are not taken
    // for moves from outside.
    if (!part.moves || place.version() == part.seenVersion) return;
    part.seenVersion = place.version();
    part.pose = Pose(place) * part.toMass;
    world_.Move(part);
}

void Simulation::Settle(ColliderPart& part) {
    part.noted = 0;
    const Collider& collider = part.collider;
    const Place& place = collider.place();
    BodyPart* body = BodyAbove(collider.object());
    // Triggers, and all colliders of a kinematic body, are added to the world on their own.
    const bool solidInBody = body && !body->body.kinematic_ && !collider.trigger_;
    const bool wrapped = body || collider.trigger_;
    const int layer = collider.object().layer();
    const Vector3 scale = place.scale();
    const bool sameShape = part.shape && !part.outdated && part.wrapped == wrapped && SameNumbers(part.scale, scale);
    // True if the collider already is in the world in the right way, so that at most its pose has
    // to change.
    const bool same = sameShape && (solidInBody ? part.solidIn == body : part.alone && part.body == body) &&
                      part.trigger == collider.trigger_ && part.layer == layer;
    // The part is taken out before its shape is replaced below. A new shape always gets here,
    // because `same` requires `sameShape`.
    if (!same) {
        TakeOut(part);
        Join(part, body);
        part.trigger = collider.trigger_;
        part.layer = layer;
    }
    if (!sameShape) {
        part.shape = collider.MakeShape(scale, wrapped);
        Shapes::MeasureCore(*part.shape, part.middle, part.innerRadius);
        part.wrapped = wrapped;
        part.scale = scale;
        part.outdated = false;
    }

    const Pose pose(CenterOf(collider), place.rotation());
    if (solidInBody) {
        const Pose onBody = Pose(body->body.place()).Inverse() * pose;
        // Moving the body along with its colliders costs no new assembly: body at 5 and collider
        // at 6 give 1, and so do 8 and 9.
        if (same && onBody.IsNear(part.onBody)) return;
        part.onBody = onBody;
        MarkStale(*body);
    } else {
        part.pose = pose;
        // Whatever was not the same has been taken out above, so it must be added, not moved.
        same ? world_.Move(part) : world_.Add(part);
    }
}

// Keeps the collider's body and that body's list in agreement. The early return prevents double
// entries.
void Simulation::Join(ColliderPart& part, BodyPart* body) {
    if (part.body == body) return;
    if (part.body) std::erase(part.body->colliders, &part);
    part.body = body;
    if (body) body->colliders.push_back(&part);
}

void Simulation::TakeOut(ColliderPart& part) {
    if (part.alone) {
        world_.Remove(part);
    } else if (part.solidIn) {
        // A solid has no entry of its own in the world, so the whole body goes and is queued to be
        // built again. MarkStale comes first, because Disassemble clears `solidIn`.
        MarkStale(*part.solidIn);
        Disassemble(*part.solidIn);
    }
}

void Simulation::Disassemble(BodyPart& part) {
    if (!part.moves) return;
    // Joints and the vehicle depend on the body in the world, so they go before it. Step ties the
    // joints again once the body is back.
    for (JointPart* joint : joints_) {
        if (joint->tie && (joint->own == &part || joint->other == &part)) world_.Untie(*joint);
    }
    part.vehicle.reset();
    world_.Remove(part);
    for (ColliderPart* solid : part.solids) solid->solidIn = nullptr;
    part.solids.clear();
}

void Simulation::Assemble(BodyPart& part) {
    part.stale = false;
    Disassemble(part);
    const Body& body = part.body;
    // A kinematic body is only taken apart. Its colliders stand alone in the world.
    if (body.kinematic_) return;
    for (ColliderPart* collider : part.colliders) {
        if (!collider->trigger) part.solids.push_back(collider);
    }
    // With this order the result does not depend on the order in which the colliders joined.
    std::sort(part.solids.begin(), part.solids.end(),
              [](const ColliderPart* a, const ColliderPart* b) { return a->collider.id() < b->collider.id(); });

    std::vector<Wheel*> wheels;
    for (Wheel* wheel : wheels_) {
        if (BodyAbove(wheel->object()) == &part) wheels.push_back(wheel);
    }

    const Place& place = body.place();
    const Vector3 middle = MiddleOf(part.solids);
    part.toMass = {middle, {}};
    if (body.massCenter_) {
        // The way through the world and back applies the object's scale, which a pose lacks.
        part.toMass.position = Pose(place).Inverse() * place.PointToWorld(*body.massCenter_);
    } else if (part.solids.size() == 1 && wheels.empty()) {
        part.toMass.rotation = part.solids[0]->onBody.rotation; // a lone collider then needs no compound shape
    }
    part.middle = part.toMass.Inverse() * middle;
    for (ColliderPart* solid : part.solids) {
        solid->solidIn = &part;
        // For a solid, `pose` is relative to the mass centre, while for a lone collider it is in
        // the world. With the mass centre at x = 1, a solid at x = 3 on the body gets x = 2, if
        // nothing is rotated.
        solid->pose = part.toMass.Inverse() * solid->onBody;
    }
    part.pose = Pose(place) * part.toMass;
    part.seenVersion = place.version();
    world_.Add(part);
    if (!wheels.empty()) part.vehicle = std::make_shared<Vehicle>(world_, part, std::move(wheels));
}

void Simulation::Tie(JointPart& part) {
    const BodyJoint& joint = part.joint;
    // Called for each joint in each step, so it returns early if the joint is tied, and tries
    // again later if a body is absent or does not move.
    if (part.tie || !joint.own_ || !joint.other) return;
    part.own = joint.own_->part_->get();
    part.other = joint.other->part_->get();
    if (!part.own || !part.other || !part.own->moves || !part.other->moves) return;

    const Place& place = joint.place();
    const Vector3 anchor = Pose(place).Inverse() * place.PointToWorld(joint.anchor);
    const Pose onOwn{anchor, Quaternion::FromTo(Vector3::Right, joint.axis)};
    // The rest pose leads from the own body to the other. Where the bodies are now plays no part,
    // so a joint that is tied again keeps its rest position.
    const Pose onOther = Pose{joint.restPosition_, joint.restRotation_} * onOwn;
    world_.Tie(part, part.own->toMass.Inverse() * onOwn, part.other->toMass.Inverse() * onOther);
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
    // Must run before the joints are tied, since Tie needs bodies that are already assembled.
    Now();
    touches_.Begin();
    for (JointPart* part : joints_) Tie(*part);
    for (BodyPart* part : bodies_) {
        // The sweep adds touches, so it needs touches_.Begin() first. Load sets the motion
        // outright, so the vehicle has to step after it.
        SweepTriggers(*part);
        Load(*part, seconds);
        if (part->vehicle) part->vehicle->Step(seconds);
    }
    world_.Step(seconds, bodies_);
    for (BodyPart* part : bodies_) Store(*part);
    // If B hangs below A but comes first in the list, storing A shifts B. The first pass puts B
    // back, and the next finds nothing to do.
    for (bool again = true; again;) {
        again = false;
        for (BodyPart* part : bodies_) {
            if (!part->moves || part->body.place().version() == part->seenVersion) continue;
            PutObject(*part); // a body further up has moved it
            again = true;
        }
    }
    world_.FindTouches(touches_);
    // Comes last, when all places are final, because the components told here may change anything.
    touches_.Report();
}

void Simulation::SweepTriggers(const BodyPart& body) {
    for (ColliderPart* part : body.colliders) {
        const Vector3 position = part->worldPose().position;
        // The last position is renewed for each collider, trigger or not, so that a later change
        // of kind or detection starts from a recent one. From 2 to 5 the way is 3.
        const Vector3 way = position - std::exchange(part->lastPosition, position);
        if (part->trigger && body.body.detection_ != Detection::Discrete && way != Vector3::Zero) {
            world_.FindPassed(*part, way, touches_);
        }
    }
}

void Simulation::Load(BodyPart& part, float seconds) {
    Body& body = part.body;
    // The turn is taken even if the body sleeps or does not move, so that it does not pile up.
    const Vector3 turn = std::exchange(body.pending_->turn, Vector3::Zero);
    if (!part.moves || !world_.IsAwake(part)) return;
    Vector3 velocity = body.velocity_;
    if (body.gravity_) velocity += rules.gravity * seconds;
    const Vector3 turning = Vector3::ClampLength(body.angularVelocity_ + world_.TurnedBy(part, turn), MaxTurnSpeed);
    // The limit of 0 keeps strong drag from reversing the motion: in 0.02 s a drag of 2 leaves
    // 0.96 of the speed, while 100 would give -1.
    world_.SetMotion(part, velocity * Math::Max(1 - body.drag_ * seconds, 0),
                     turning * Math::Max(1 - body.angularDrag_ * seconds, 0));
}

void Simulation::Store(BodyPart& part) {
    if (!part.moves) return;
    part.body.velocity_ = world_.velocity(part);
    part.body.angularVelocity_ = world_.angularVelocity(part);
    // A sleeping body still gets its velocities read back, but its object is left where it is.
    if (world_.IsAwake(part)) PutObject(part);
}

void Simulation::PutObject(BodyPart& part) {
    Place& place = part.body.place();
    // Undoes what Follow does: the world keeps the pose of the mass centre, the object that of its
    // own origin.
    const Pose pose = part.pose * part.toMass.Inverse();
    place.Set(pose.position, pose.rotation);
    part.seenVersion = place.version();
}

// ---- Queries ----

Body* Simulation::BodyOf(const Collider& collider) const {
    const BodyPart* part = BodyAbove(collider.object());
    return part ? &part->body : nullptr;
}

Vector3 Simulation::MassCenter(const Body& body) {
    Now();
    const BodyPart* part = body.part_->get();
    // A body that is not in the world as a moving one has no such pose, so its object's position
    // has to do.
    return part && part->moves ? part->pose.position : body.place().position();
}

Vector3 Simulation::NearestPoint(const Body& body, const Vector3& point) {
    Now();
    const BodyPart* part = body.part_->get();
    if (!part || part->colliders.empty()) return body.place().position();
    Vector3 nearest;
    float least = Math::Infinity;
    // Triggers count as well. As only bounds are compared, the point may lie off the real surface,
    // such as in the corner of the box around a ball.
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
