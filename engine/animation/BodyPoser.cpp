/*
 * Corrects the bones of all enabled posers in one stage of the frame. Each pass first takes back
 * what is left of the previous one, then aims, looks, and places the legs and arms; every step
 * starts from the bones as the steps before it left them. All rotations go through Turn, which
 * notes a bone's animated rotation in turned_, and the next pass relies on these notes to undo its
 * predecessor.
 */
#include "engine/animation/BodyPoser.h"

#include "engine/animation/RunningList.h"
#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/objects/World.h"

namespace Engine {

namespace {

constexpr float MostTurnToAim = 100; // degrees from straight ahead
constexpr int AimRounds = 3;         // several, since each turn also moves the pointer

RunningList<BodyPoser> runningPosers;

Vector3 PointOf(const BodyPoser::Target& target) {
    return target.object ? target.object->place().position() : target.position;
}

Quaternion RotationOf(const BodyPoser::Target& target) {
    return target.object ? target.object->place().rotation() : target.rotation;
}

// The given share of a turn: 0 gives no turn, 1 the whole.
Quaternion Part(const Quaternion& turn, float share) { return Quaternion::Slerp(Quaternion::Identity, turn, share); }

// Exact on purpose: it tells whether a rotation is still the very one that was read back after the
// last pass, so even a tiny change has to count.
bool Same(const Quaternion& a, const Quaternion& b) { return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w; }

// The angle between two sides of a triangle, in degrees.
float AngleBetween(float a, float b, float opposite) {
    // The law of cosines. Sides that can't form a triangle are clamped: 1, 1 and 3 give -3.5,
    // which becomes -1 and so 180 degrees, where acos would otherwise return NaN. Neither `a` nor
    // `b` may be zero.
    const float cosine = (a * a + b * b - opposite * opposite) / (2 * a * b);
    return std::acos(Math::Clamp(cosine, -1.0f, 1.0f)) * Math::DegreesPerRadian;
}

} // namespace

void BodyPoser::Enabled() {
    // Each poser sets the same static function, which goes through the whole list by itself.
    World::Current().SetStage(Stage::InverseKinematics, &RunStage);
    runningPosers.Add(*this);
}

void BodyPoser::Disabled() { runningPosers.Remove(*this); }

void BodyPoser::RunStage() {
    runningPosers.ForEach([](BodyPoser& poser) {
        poser.PoseBody();
        Log::Contain("inverse kinematics", &poser, [&] { poser.posed(); });
    });
}

void BodyPoser::PoseBody() {
    Forget();
    AimAtTarget();
    LookAtTarget();
    // Limbs come after aiming and looking, since turning the spine also moves the shoulders. The
    // vectors are the hinges for limbs that are straight; they are opposite because knees and
    // elbows bend in opposite directions.
    for (const LimbName leg : {LimbName::LeftFoot, LimbName::RightFoot}) Reach(limb(leg), Vector3::Right);
    for (const LimbName arm : {LimbName::LeftHand, LimbName::RightHand}) Reach(limb(arm), Vector3::Left);
    // Read back only now, since a bone may have been turned several times in this pass and Forget
    // compares with the final result.
    for (TurnedBone& each : *turned_) each.turned = each.bone->place().localRotation();
}

// Without this, a bone that no animation resets would be turned further in each frame.
void BodyPoser::Forget() {
    for (const TurnedBone& each : *turned_) {
        // A bone animated to 10 degrees and turned to 30 goes back to 10 if it is still at 30. If
        // the animation has meanwhile set it to 12, that is newer and stays.
        if (!each.bone || !Same(each.bone->place().localRotation(), each.turned)) continue;
        each.bone->place().setLocalRotation(each.animated);
    }
    turned_->clear();
}

void BodyPoser::Turn(Object& bone, const Quaternion& rotation) {
    const bool known =
        std::any_of(turned_->begin(), turned_->end(), [&](const TurnedBone& each) { return each.bone == &bone; });
    // Only the first turn in a pass is noted, while the local rotation is still the animated one.
    // Later turns of the same bone, as in the rounds of aiming, would store a rotation that is
    // already changed.
    if (!known) turned_->push_back({&bone, bone.place().localRotation(), {}});
    bone.place().setRotation(rotation);
}

void BodyPoser::AimAtTarget() {
    if (aim.weight <= 0 || !aim.pointer) return;
    const Place& pointer = aim.pointer->place();
    // Copied before any bone turns, so the weight always blends from the animated direction.
    // `pointer`, in contrast, is a reference and shows the effect of each turn.
    const Vector3 animated = pointer.forward();
    const Vector3 point = PointOf(aim.target);
    for (int round = 0; round < AimRounds; ++round) {
        for (size_t i = 0; i < aim.bones.size(); ++i) {
            const Vector3 way = (point - pointer.position()).normalized();
            if (!aim.bones[i] || way == Vector3::Zero) continue;
            // Limits the direction, not the turn of a single bone: a target 150 degrees from the
            // body's front is aimed at only up to 100 degrees.
            const Vector3 direct = Vector3::RotateTowards(place().forward(), way, MostTurnToAim, 0);
            const Vector3 wanted = Vector3::Slerp(animated, direct, aim.weight);
            const Quaternion turn = Quaternion::FromTo(pointer.forward(), wanted);
            // Three bones take 1/3, 1/2 and all of what is left, which are equal parts. The turn
            // is in world space, so it is multiplied from the left.
            const float share = 1 / static_cast<float>(aim.bones.size() - i);
            Turn(*aim.bones[i], Part(turn, share) * aim.bones[i]->place().rotation());
        }
    }
}

void BodyPoser::LookAtTarget() {
    if (look.weight <= 0) return;
    // Each bone takes an equal part of the way. Bones higher up have already been turned by those below, so they take a
    // larger share of what is left.
    const float step = look.weight * look.bodyWeight / static_cast<float>(look.spine.size());
    // With two bones and a step of 0.25, the shares are 0.25 and 0.25 / 0.75 = 1/3; a third of the
    // remaining 0.75 is 0.25 again. An empty spine makes the step meaningless, but then it isn't
    // used.
    for (size_t i = 0; i < look.spine.size(); ++i) {
        TurnToSee(look.spine[i], step / (1 - step * static_cast<float>(i)));
    }
    // The head follows the spine and the eyes follow the head, so each has to cover only the angle
    // that is left.
    TurnToSee(look.head, look.weight * look.headWeight);
    for (const LookBone& eye : look.eyes) TurnToSee(eye, look.weight * look.eyesWeight);
}

void BodyPoser::TurnToSee(const LookBone& bone, float share) {
    if (!bone.bone) return;
    const Place& at = bone.bone->place();
    const Vector3 way = (PointOf(look.target) - at.position()).normalized();
    if (way == Vector3::Zero) return;
    // A clampWeight of 0.5 allows 90 degrees from the body's front, and 1 allows none.
    const Vector3 wanted = Vector3::RotateTowards(place().forward(), way, 180 * (1 - look.clampWeight), 0);
    const Quaternion turn = Quaternion::FromTo(at.rotation() * bone.forward, wanted);
    Turn(*bone.bone, Part(turn, share) * at.rotation());
}

void BodyPoser::Reach(Limb& limb, const Vector3& hinge) {
    if (!limb.upper || !limb.lower || !limb.end) return;
    const Place& upper = limb.upper->place();
    const Place& lower = limb.lower->place();
    const Place& end = limb.end->place();
    const Vector3 first = lower.position() - upper.position();
    const Vector3 second = end.position() - lower.position();
    // A bone without length has no direction, and AngleBetween would divide by zero.
    if (first == Vector3::Zero || second == Vector3::Zero) return;
    if (limb.positionWeight > 0) {
        const Vector3 goal = Vector3::Lerp(end.position(), PointOf(limb.target), limb.positionWeight);
        const float distance = Vector3::Distance(upper.position(), goal);

        // First the elbow opens or closes until the hand is as far away as the goal, then the whole arm swings there.
        const float bend = 180 - AngleBetween(first.length(), second.length(), distance);
        // A bend of 0 is a straight limb. With two bones of length 1 and a goal at distance 1, the
        // inner angle is 60 and the bend 120; a goal out of reach gives 0. The axis is the normal
        // of the plane in which the limb is bent. A nearly straight limb has no reliable plane, so
        // its hinge is used, in the space of `upper`.
        Vector3 axis = Vector3::Cross(first.normalized(), second.normalized());
        if (axis.length() < 0.01f) axis = upper.rotation() * hinge;
        Turn(*limb.lower, Quaternion::AngleAxis(bend - Vector3::Angle(first, second), axis) * lower.rotation());
        // The end's position is read again here, after the elbow has moved it.
        const Quaternion swing = Quaternion::FromTo(end.position() - upper.position(), goal - upper.position());
        Turn(*limb.upper, swing * upper.rotation());
    }
    // Done last, since turning the upper and lower bones also turns the end.
    if (limb.rotationWeight > 0) {
        Turn(*limb.end, Quaternion::Slerp(end.rotation(), RotationOf(limb.target), limb.rotationWeight));
    }
}

} // namespace Engine
