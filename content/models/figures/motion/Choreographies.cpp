/*
 * Builds the key poses and their times for a motion in a given stance. ChoreographyOf looks up the
 * stance's Handling, combines its trunks with legs from Poses, and passes them to one builder per
 * kind of motion. The builders vary a base pose with small helpers that take a pose by value and
 * return the changed copy, so they can be nested without touching the shared tables. Keys are
 * listed in ascending time, which Choreography::Sample needs, and looping motions end with the
 * pose they began with.
 */
#include "content/models/figures/motion/Choreographies.h"

#include "content/models/figures/motion/Poses.h"
#include "engine/base/Errors.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Poses::Handling;
using Poses::Legs;
using Poses::Mirrored;
using Poses::Trunk;

// The least height of the left hand above the ground when aiming in Stance::Shield. Hands are
// stored relative to the hips, so Aim subtracts the hip height before comparing.
constexpr float ShieldBelowHand = 0.82f;

// ---- Small changes to a pose ----

// Moves the hips and both hands, but not the feet.
KeyPose Shifted(KeyPose pose, const Vector3& by) {
    // The hands are stored relative to the hips and so come along, while the feet have their own
    // positions. Solve bends the knees to make up the difference.
    pose.legs.hips += by;
    return pose;
}

// Head angles are relative to the figure and not to the chest, so the change adds to the direction
// of the gaze however the chest is turned.
KeyPose Looking(KeyPose pose, const Vector3& angles) {
    pose.trunk.headAngles += angles;
    return pose;
}

// Turns the trunk about its vertical axis, together with the hands.
KeyPose Twisted(KeyPose pose, float degrees) {
    Trunk& trunk = pose.trunk;
    // The hands circle around the hips, which are the origin of their positions. If the pose has a
    // foreGrip, the changes to the left hand have no effect: LetGo derives its place from the
    // right hand, which has been turned as well.
    for (KeyPose::Hand* hand : {&trunk.left, &trunk.right}) {
        hand->at = Quaternion::Euler(0, degrees, 0) * hand->at;
        hand->angles.y += degrees;
    }
    trunk.chestAngles.y += degrees;
    trunk.headAngles.y += degrees;
    // The hips follow by a third only, and the feet stay where they are, so the turn is spread
    // over the body.
    pose.legs.hipAngles.y += degrees / 3;
    return pose;
}

// Leans the trunk to the left, and the head half as much.
KeyPose Rolled(KeyPose pose, float degrees) {
    // The roll is about the figure's forward axis through the hips, and is applied on top of the
    // rotations that hands and chest already have.
    const Quaternion roll = Quaternion::Euler(0, 0, degrees);
    Trunk& trunk = pose.trunk;
    for (KeyPose::Hand* hand : {&trunk.left, &trunk.right}) {
        hand->at = roll * hand->at;
        // A roll can't simply be added to one of the angles if the hand is also pitched or turned.
        // The rotation is therefore converted back, near the old angles, so that interpolation
        // from the unrolled pose takes the short way.
        hand->angles = AnglesNear(roll * Quaternion::Euler(hand->angles), hand->angles);
    }
    trunk.chestAngles = AnglesNear(roll * Quaternion::Euler(trunk.chestAngles), trunk.chestAngles);
    trunk.headAngles.z += degrees / 2;
    return pose;
}

// LetGo has to come first. If foreGrip remained set, Solve and Sample would overwrite the new hand
// with the point on the weapon.
KeyPose WithLeft(const KeyPose& pose, const KeyPose::Hand& hand) {
    KeyPose changed = pose.LetGo();
    changed.trunk.left = hand;
    return changed;
}

// If the left hand is full, the gesture is dropped but the rest of the pose is kept, so the figure
// still moves its head.
KeyPose Gesturing(const Handling& handling, const KeyPose& pose, const KeyPose::Hand& hand) {
    return handling.leftIsFull ? pose : WithLeft(pose, hand);
}

// ---- In battle ----

Choreography Held(const KeyPose& pose, float seconds, float breath) {
    // Breathing: the hips sink and the chest tips forwards until half time, then return, so the
    // loop closes. Aim uses 1.6 seconds and a breath of 0.5, which gives 4 mm and 0.8 degrees at
    // 0.8 seconds.
    KeyPose out = Shifted(pose, {0, -0.008f * breath, 0});
    out.trunk.chestAngles.x += 1.6f * breath;
    out.trunk.headAngles.x += breath;
    return {{{0, pose}, {seconds / 2, out}, {seconds, pose}}, true};
}

// Two steps. `step` makes each pose from the legs' position and the lead of the left leg, from -1 to 1.
Choreography Gait(float seconds, const std::function<KeyPose(const Legs&, float lead)>& step) {
    // Half a cycle, from the left leg in front until just before the right leg is. The other half
    // is the same with legs mirrored and lead negated, so lead runs 1, 0.7, 0, -0.7, -1, -0.7, 0,
    // 0.7, 1.
    constexpr std::pair<Legs, float> Phases[] = {
        {Poses::Stride, 1}, {Poses::Land, 0.7f}, {Poses::Pass, 0}, {Poses::Push, -0.7f}};
    Choreography gait{{}, true};
    for (int i = 0; i <= 8; ++i) {
        const auto& [legs, lead] = Phases[i % 4];
        // True for i from 4 to 7. At i = 8 it is false again and the phase is 0, so the last key
        // repeats the first one as a loop requires.
        const bool onRight = i / 4 == 1;
        gait.keys.push_back(
            {seconds * static_cast<float>(i) / 8, onRight ? step(Mirrored(legs), -lead) : step(legs, lead)});
    }
    return gait;
}

// Each hand swings against the leg of its own side. With lead 1 and a leftSwing of 0.2, the left
// hand moves back by 0.2 m, down by 0.08 m, and its pitch grows by 26 degrees.
KeyPose RunStep(const Handling& handling, const Legs& legs, float lead) {
    KeyPose pose{legs, handling.running};
    const auto swing = [](KeyPose::Hand& hand, float ahead) {
        hand.at += Vector3(0, 0.4f, 1) * ahead;
        hand.angles.x -= 130 * ahead;
    };
    swing(pose.trunk.left, -lead * handling.leftSwing);
    swing(pose.trunk.right, lead * handling.rightSwing);
    // The chest turns with the arms: while the left leg leads, the right shoulder comes forwards.
    pose.trunk.chestAngles.y -= 7 * lead;
    // A weapon held in both hands also sways sideways. Moving the right hand is enough, since the
    // left one follows through foreGrip.
    if (pose.trunk.foreGrip) pose.trunk.right.at.x -= 0.035f * lead;
    return pose;
}

// A walking step is half as long as a running one, with the feet near the ground. The trunk keeps aiming. One foot is
// always on the ground, and moves backwards at a constant speed.
KeyPose WalkStep(const Handling& handling, Legs legs, float lead) {
    constexpr float HalfStep = 0.34f;
    // The exact comparison works because Gait passes the literal 1 or its negative for the stride,
    // and not a calculated value.
    const bool isStride = std::abs(lead) == 1;
    for (KeyPose::Foot* foot : {&legs.left, &legs.right}) {
        foot->at = Vector3::Scale(foot->at, {1.15f, isStride ? 0 : 0.35f, 0.57f});
        // At the stride both feet are on the ground, exactly 0.34 m before and behind the hips.
        // The two halves of the gait therefore meet without a jump, and a foot on the ground
        // covers 0.68 m in the half second between two strides.
        if (isStride) foot->at.z = std::copysign(HalfStep, foot->at.z);
        foot->angles *= 0.45f;
    }
    // The hips are highest, at 0.825 m, when the legs pass each other, and lowest, at 0.805 m,
    // when they are furthest apart.
    legs.hips = {legs.hips.x, 0.825f - 0.02f * std::abs(lead), 0};
    // The hips take a third of the aiming chest's turn, as in Twisted. It is added after Gait has
    // mirrored the legs, so it keeps its direction in both halves, while the swing of the hips
    // alternates.
    legs.hipAngles = {4, legs.hipAngles.y / 2 + handling.aiming.chestAngles.y / 3, 0};
    return {legs, handling.aiming};
}

// The figure leans on the wall with its left hand, which stays there while it jumps over.
Choreography Vault(const Handling& handling) {
    // The left hand is set after the roll, so the lean doesn't move it off the wall. Its position
    // is relative to the hips, and so has to go backwards as they pass over: z falls from 0.52 to
    // 0.22 and then -0.06.
    const auto over = [&](const Legs& legs, float lean, const Vector3& hand, float pitch) {
        const KeyPose pose = Rolled({legs, handling.running}, lean);
        if (!handling.leftIsFull) return WithLeft(pose, {hand, {pitch, 0, 0}, {0.5f, 0.2f, -1}});
        // A full left hand can't lean on the wall. It stays in one place in front of the body and
        // ignores `hand` and `pitch`.
        return WithLeft(pose, {{-0.36f, 0.34f, 0.54f}, {-24, -20, -6}});
    };
    // Begins and ends with the passing phase of the run, so the jump fits between running steps.
    // The values from Moments must stay in order with the fixed times around them.
    return {{{0, RunStep(handling, Poses::Pass, 0)},
             {Moments::Leap, over(Poses::Leap, 12, {-0.38f, 0.1f, 0.52f}, 30)},
             {0.26f, over(Poses::Tuck, 36, {-0.42f, -0.3f, 0.22f}, 70)},
             {0.52f, over(Poses::Drop, 28, {-0.46f, -0.2f, -0.06f}, 95)},
             {Moments::Alight, over(Poses::Alight, 8, {-0.48f, 0.1f, 0.16f}, 40)},
             {0.8f, RunStep(handling, Poses::Pass, 0)}}};
}

// The figure tilts the weapon. A hand reaches around the body to the belt, comes back and pushes the magazine in.
// `belt` and `onTheWay` are positions of the right hand, and mirrored for the left one.
Choreography Reload(const Handling& handling, const KeyPose& rest, const KeyPose& tilted, const Vector3& belt,
                    const Vector3& onTheWay) {
    // In `feeding` a free left hand is below the weapon, halfway to its usual grip: for Rifle, z
    // goes from 0.26 to 0.13. LetGo then turns this into an ordinary hand position that `fetching`
    // can replace. A ducked Grenade or Bow has no foreGrip, hence the fallback to zero.
    KeyPose feeding = tilted;
    if (!handling.leftIsFull) {
        feeding.trunk.foreGrip = {-0.03f, -0.12f, tilted.trunk.foreGrip.value_or(Vector3::Zero).z / 2};
        feeding = feeding.LetGo();
    }
    const auto fetching = [&](const Vector3& at, float pitch) {
        KeyPose pose = feeding;
        // The hand that fetches is the left one, unless that is full. Then the right hand goes to
        // the belt itself.
        KeyPose::Hand& hand = handling.leftIsFull ? pose.trunk.right : pose.trunk.left;
        // Only the position is mirrored. The elbow's direction counts outwards for both arms, and
        // Solve mirrors it.
        hand = {Vector3::Scale(at, {handling.leftIsFull ? 1.0f : -1.0f, 1, 1}), {pitch, 0, 0}, {1, -0.3f, -0.6f}};
        return pose;
    };
    // The left hand rises by 0.07 m and the weapon by 0.03 m, so the hand gains 0.04 m on it,
    // which makes the push. With a full left hand only the right one jerks upwards.
    KeyPose slammed = feeding;
    slammed.trunk.right.at.y += 0.03f;
    if (!handling.leftIsFull) slammed.trunk.left.at.y += 0.07f;
    // The hand passes `onTheWay` both going and returning, since a direct path between weapon and
    // belt would lead through the body.
    return {{{0, rest},
             {0.26f, feeding},
             {0.44f, fetching(onTheWay, 20)},
             {0.62f, fetching(belt, 60)},
             {0.8f, fetching(onTheWay, 10)},
             {0.98f, feeding},
             {1.1f, slammed},
             {1.5f, rest}}};
}

Choreography StandReload(const Handling& handling, const KeyPose& stand) {
    return Reload(handling, stand, {Poses::Stand, handling.loading}, {0.28f, 0.05f, 0.08f}, {0.27f, 0.13f, 0.27f});
}

// Handling has no ducked trunk for loading, so the ducked one is tilted here: the head looks down
// by 14 more degrees and the weapon rolls by 16. A left hand on the foreGrip follows.
Choreography DuckReload(const Handling& handling) {
    const KeyPose rest{Poses::Duck, handling.ducked};
    KeyPose tilted = Looking(rest, {14, 0, 0});
    tilted.trunk.right.angles += {-6, 0, -16};
    return Reload(handling, rest, tilted, {0.37f, 0.14f, 0.04f}, {0.42f, 0.08f, 0.42f});
}

// The legs must match the side to which the trunk is turned. Bow aims with its chest at -42
// degrees where Rifle has 44, so it needs the mirrored legs.
Legs AimingLegs(const Handling& handling, const Legs& legs) { return handling.rightLeads ? Mirrored(legs) : legs; }

// Leans out of a cover so far that the whole weapon is outside. The hips stay behind a little, and the inner foot more.
KeyPose Leaning(KeyPose pose, float sideways) {
    // For 0.9 the hips move by 0.82, the left foot by 0.70 and the right one by 0.88. For -1.2 the
    // hips move by -1.12, the left foot by -1.18 and the right one by -1.00.
    const float out = sideways > 0 ? 1 : -1;
    const float behind = 0.08f * out;
    pose.legs.hips += {sideways - behind, 0, 0};
    pose.legs.left.at.x += sideways - behind - (out > 0 ? 0.12f : 0.06f);
    pose.legs.right.at.x += sideways - behind + (out > 0 ? 0.06f : 0.12f);
    pose.legs.hipAngles.z -= 4 * out;
    pose.trunk.chestAngles.z -= 15 * out;
    pose.trunk.headAngles.z -= 8 * out;
    // Hands are relative to the hips, which stopped short by `behind`. Adding it here brings the
    // hands out by the full `sideways`.
    pose.trunk.left.at.x += behind;
    pose.trunk.right.at.x += behind;
    return pose;
}

// Most stances just hold the aiming pose and breathe. Grenade instead repeats a whole throw, whose
// poses all pass through `with`, so kneeling and leaning apply to it too.
Choreography Aim(Stance stance, const Legs& legs, float sideways = 0) {
    const Handling& handling = Poses::HandlingOf(stance);
    const auto with = [&](const Trunk& trunk, float forward = 0) {
        KeyPose pose = Shifted({AimingLegs(handling, legs), trunk}, {0, -std::abs(forward) / 3, forward});
        // Low legs would take the hand down with the hips. With hips at 0.5 m, for example, the
        // hand is raised from 0.22 to 0.32 above them; with hips at 0.9 m it stays at 0.22.
        if (stance == Stance::Shield) pose.trunk.left.at.y = std::max(trunk.left.at.y, ShieldBelowHand - legs.hips.y);
        return sideways == 0 ? pose : Leaning(pose, sideways);
    };
    const KeyPose aiming = with(handling.aiming);
    if (stance != Stance::Grenade) return Held(aiming, 1.6f, 0.5f);
    return {{{0, aiming},
             {0.42f, with(Poses::Wind, -0.06f)},
             {Moments::Throw, with(Poses::Toss, 0.04f)},
             {0.85f, with(Poses::Follow, 0.06f)},
             {1.6f, aiming}},
            true};
}

// Feet that swing a little in the air.
Choreography Dangling(const KeyPose& pose) {
    // The feet swing in opposite directions, while hips and hands keep still, so a figure that
    // clings to something doesn't lose its hold.
    KeyPose swung = pose;
    swung.legs.left.at += {0, -0.03f, -0.1f};
    swung.legs.right.at += {0, 0.04f, 0.09f};
    return {{{0, pose}, {1, swung}, {2, pose}}, true};
}

// The body hits the ground at 0.62 seconds, bounces once and comes to rest. It doesn't loop, so it
// ends lying.
Choreography Fall(const Handling& handling) {
    const KeyPose lying{Poses::Lie, Poses::Sprawl};
    KeyPose bounced = Looking(Shifted(lying, {0, 0.04f, 0}), {14, 0, 0});
    bounced.legs.left.at.y += 0.12f;
    return {{{0, {Poses::Stand, handling.ready}},
             {0.15f, {Poses::Reel, Poses::Struck}},
             {0.4f, {Poses::Buckle, Poses::Flail}},
             {0.62f, lying},
             {0.74f, bounced},
             {0.9f, lying}}};
}

Choreography Draw(const Handling& handling) {
    const KeyPose aiming{AimingLegs(handling, Poses::Aim), handling.aiming};
    KeyPose nocking = aiming;
    // The right hand holds the bow. It comes closer while the left hand fetches and places the
    // arrow, and returns to the aim as the string is drawn.
    nocking.trunk.right = Poses::BowNear;
    return {{{0, WithLeft(aiming, Poses::Loosed)},
             {Moments::PickArrow, WithLeft(aiming, Poses::AtQuiver)},
             {0.26f, WithLeft(nocking, Poses::Fetching)},
             {Moments::PlaceArrow, WithLeft(nocking, Poses::AtString)},
             {0.75f, WithLeft(aiming, Poses::Drawn)},
             {Moments::LooseArrow, WithLeft(aiming, Poses::Drawn)},
             {1, WithLeft(aiming, Poses::Loosed)},
             {1.2f, WithLeft(aiming, Poses::Loosed)}},
            true};
}

// ---- In the menus ----

Choreography LookAround(const KeyPose& stand) {
    // Twisted turns the head too, so the angles add up: the gaze goes 14 + 36 = 50 degrees to the
    // left, then 6 more, and later 12 + 44 = 56 to the right, then 6 more.
    const KeyPose left = Looking(Twisted(Shifted(stand, {-0.04f, -0.01f, 0}), -14), {-4, -36, 0});
    const KeyPose right = Looking(Twisted(Shifted(stand, {0.04f, -0.01f, 0}), 12), {-8, 44, 0});
    return {{{0, stand},
             {0.7f, left},
             {1.5f, Looking(left, {2, -6, 0})},
             {2.3f, right},
             {3.2f, Looking(right, {4, 6, 0})},
             {4, stand}}};
}

// The weapon is raised, then rolled by 44 degrees and held so from 2 to 2.7 seconds. A left hand
// on the foreGrip goes round with it; where the ready pose has none, as for Launcher, the hand
// first moves freely to the grip.
Choreography CheckWeapon(const Handling& handling, const KeyPose& stand) {
    const KeyPose raised{Poses::Stand, handling.loading};
    KeyPose turned = Looking(raised, {2, -10, 8});
    turned.trunk.right.angles.z += 44;
    return {
        {{0, stand}, {0.7f, raised}, {1.3f, Looking(raised, {2, 8, -6})}, {2, turned}, {2.7f, turned}, {3.5f, stand}}};
}

Choreography WipeBrow(const Handling& handling, const KeyPose& stand) {
    // During the wipe the hand moves to the left while the head turns from -8 to 14 degrees,
    // against it, which makes the stroke look longer.
    const auto wiping = [&](float x, float y, float z, float yaw) {
        return Gesturing(handling, Looking(stand, {10, yaw, 0}), {{x, y, z}, {-40, 70, 0}, {1, -0.3f, 0.5f}});
    };
    const KeyPose shaken = Gesturing(handling, Looking(stand, {-10, -8, 0}), {{-0.46f, 0.24f, 0.2f}, {20, -20, 0}});
    return {{{0, stand},
             {0.45f, wiping(-0.16f, 0.54f, 0.38f, 0)},
             {0.9f, wiping(0.05f, 0.84f, 0.26f, -8)},
             {1.6f, wiping(-0.18f, 0.84f, 0.21f, 14)},
             {2.1f, shaken},
             {3, stand}}};
}

Choreography Talk(const Handling& handling, const KeyPose& stand) {
    // Hand and head move together: the hand is raised when the chin goes up (a negative nod) and
    // sinks with the next nod. The head also tilts sideways by a third of the nod.
    const auto saying = [&](float nod, float x, float y) {
        return Gesturing(handling, Looking(stand, {nod, 6, nod / 3}), {{x, y, 0.36f}, {-24, -20, 40}});
    };
    return {{{0, stand},
             {0.45f, saying(-7, -0.3f, 0.38f)},
             {0.8f, saying(6, -0.26f, 0.27f)},
             {1.2f, saying(-6, -0.4f, 0.4f)},
             {1.6f, saying(8, -0.34f, 0.28f)},
             {2.4f, stand}}};
}

// Show varies `height` to shake the fist. With a full left hand the height has no effect, and only
// the chin is raised.
KeyPose Cheering(const Handling& handling, const KeyPose& stand, float height) {
    return Gesturing(handling, Looking(stand, {-8, 0, 0}), {{-0.42f, height, 0.16f}, {-80, 0, 0}, {1, -1, 0.2f}});
}

// The figure turns with its weapon aimed, as if searching the horizon, comes back and shakes its fist.
Choreography Show(const Handling& handling, const KeyPose& stand) {
    const KeyPose aiming = Shifted({Poses::Stand, handling.aiming}, {0, -0.05f, 0});
    // The first turn takes the trunk out of its sideways aiming position. For Rifle the chest goes
    // from 44 to 6 degrees, and for Bow, with the opposite sign, from -42 to -4.
    const float away = handling.rightLeads ? -1 : 1; // the direction away from the front hand
    return {{{0, stand},
             {0.7f, Twisted(aiming, -38 * away)},
             {1.7f, Twisted(aiming, -44 * away)},
             {2.6f, Twisted(aiming, 4 * away)},
             {3.6f, Twisted(aiming, 10 * away)},
             {4.4f, stand},
             {5, Cheering(handling, stand, 0.8f)},
             {5.35f, Cheering(handling, stand, 0.62f)},
             {5.7f, Cheering(handling, stand, 0.84f)},
             {7, stand}}};
}

// The pose for large portraits: chest out, chin up, and the weapon raised.
KeyPose Heroic(const Handling& handling) {
    // The trunk for loading has the weapon raised, but looks down at it. So the head's angles are
    // replaced, while the chest keeps its turn and only loses its forward lean.
    KeyPose pose{Poses::Stand, handling.loading};
    pose.trunk.chestAngles.x = -3;
    pose.trunk.headAngles = {-3, 2, 0};
    return pose;
}

// Two equal keys give the still pose a length of one second instead of zero.
Choreography Still(const KeyPose& pose) { return {{{0, pose}, {1, pose}}, true}; }

} // namespace

// The switch has no default, so that compilers can warn about a Motion without a case. A value
// outside the enumeration reaches the throw at the end.
Choreography ChoreographyOf(Motion motion, Stance stance) {
    const Handling& handling = Poses::HandlingOf(stance);
    const KeyPose stand{Poses::Stand, handling.ready};
    // clang-format off
    switch (motion) {
        case Motion::Stand:       return Held(stand, 2, 1);
        case Motion::Duck:        return Held({Poses::Duck, handling.ducked}, 2, 1);
        case Motion::Run:         return Gait(0.6f, std::bind_front(RunStep, handling));
        case Motion::Walk:        return Gait(1, std::bind_front(WalkStep, handling));
        case Motion::Vault:       return Vault(handling);
        case Motion::StandReload: return StandReload(handling, stand);
        case Motion::DuckReload:  return DuckReload(handling);
        case Motion::Aim:         return Aim(stance, Poses::Aim);
        case Motion::AimKneel:    return Aim(stance, Poses::Kneel);
        // The weapon is on the right side of the body, so it takes a larger shift to bring it out
        // on the left. Rifle's right hand, at x = 0.21, gets to -0.99 here and to 1.11 on the
        // right.
        case Motion::AimLeft:     return Aim(stance, Poses::Aim, -1.2f);
        case Motion::AimRight:    return Aim(stance, Poses::Aim, 0.9f);
        case Motion::Hang:        return Dangling({Poses::Hang, Poses::Cling});
        case Motion::Hover:       return Dangling({AimingLegs(handling, Poses::Hover), handling.aiming});
        case Motion::Dead:        return Fall(handling);
        case Motion::Kick:        return Draw(handling);
        case Motion::LookAround:  return LookAround(stand);
        case Motion::CheckWeapon: return CheckWeapon(handling, stand);
        case Motion::WipeBrow:    return WipeBrow(handling, stand);
        case Motion::Talk:        return Talk(handling, stand);
        case Motion::Show:        return Show(handling, stand);
        case Motion::Icon:        return Still(Looking(stand, {0, 6, 0}));
        case Motion::BigIcon:     return Still(Heroic(handling));
        case Motion::BindPose:    return Still({Poses::Upright, Poses::Spread});
    }
    // clang-format on
    throw ArgumentError("there is no motion " + std::to_string(static_cast<int>(motion)));
}

} // namespace Olvex::Content
