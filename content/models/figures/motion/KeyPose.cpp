/*
 * Turns poses into joint rotations, and choreographies into evenly spaced poses. Sample
 * interpolates positions and angles, not joint rotations, so hands and feet keep to their planned
 * paths; Solve then finds the knees and elbows of a single pose. Both first use LetGo to convert a
 * left hand that is fixed to the weapon into an ordinary position. AnglesNear serves the code that
 * builds poses, and keeps angles in a form that can be interpolated.
 */
#include "content/models/figures/motion/KeyPose.h"

#include "engine/animation/Clip.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// All values that are interpolated between two poses.
auto ChannelsOf(KeyPose& pose) {
    // The pointers lead into the given pose, so Sample can both read keys and write results
    // through them, and the pose must outlive the array. A new field that isn't listed here keeps
    // its default in sampled poses. foreGrip is missing because it is optional; Sample treats it
    // separately.
    auto& [legs, trunk] = pose;
    return std::array{&legs.hips,         &legs.hipAngles,    &legs.left.at,      &legs.left.angles,
                      &legs.right.at,     &legs.right.angles, &trunk.chestAngles, &trunk.headAngles,
                      &trunk.left.at,     &trunk.left.angles, &trunk.left.elbow,  &trunk.right.angles,
                      &trunk.right.elbow, &trunk.right.at};
}

// Finds how far the lower end of the sole, heel or toe, is below the ankle at this angle, and
// raises the ankle by as much. For a flat foot that is just Skeleton::Ankle; with the toes
// pointing down, the toe decides.
Vector3 AnkleOf(const KeyPose::Foot& foot) {
    const Quaternion turn = Quaternion::Euler(foot.angles);
    const float heel = (turn * Vector3(0, -Skeleton::Ankle, -Skeleton::Heel)).y;
    const float toe = (turn * Vector3(0, -Skeleton::Ankle, Skeleton::Toe)).y;
    return foot.at + Vector3::Down * std::min(heel, toe);
}

struct Limb {
    float upper;
    float lower;
    float front; // 1 if its joint bends forwards, -1 if backwards
};
constexpr Limb Arm{Skeleton::UpperArm, Skeleton::LowerArm, -1};
constexpr Limb Leg{Skeleton::Thigh, Skeleton::Shin, 1};

// The rotations of a limb's two bones so that its end is at `reach`, relative to its root, and its joint points
// `towards`.
std::pair<Quaternion, Quaternion> Reach(const Limb& limb, const Vector3& reach, const Vector3& towards) {
    // Places the joint in the plane given by `reach` and `towards`, then derives both rotations
    // from it. The end must not coincide with the root, since the distance is a divisor, and
    // `towards` must not be parallel to `reach`.
    const Vector3 way = reach.normalized();
    // A target that is too far away is approached in its direction only. The 2 mm keep the limb
    // slightly bent, so that its joint still has a side to point to.
    const float distance = std::min(reach.length(), limb.upper + limb.lower - 0.002f);
    // The law of cosines gives the joint's distance from the root, measured along `way`. With two
    // bones of 0.3 and a distance of 0.4 it is 0.2, and the joint is sqrt(0.09 - 0.04) = 0.22 off
    // the line.
    const float along = (limb.upper * limb.upper - limb.lower * limb.lower + distance * distance) / (2 * distance);
    const Vector3 out = Vector3::ProjectOnPlane(towards, way).normalized();
    // If the target is nearer than the difference of the bone lengths, the term is negative. The
    // maximum prevents the root of a negative number.
    const Vector3 joint = way * along + out * std::sqrt(std::max(limb.upper * limb.upper - along * along, 0.0f));
    const Vector3 hinge = Vector3::Cross(out, way) * limb.front;
    // A bone hangs down from its origin, so its up axis points from its end back to its start.
    // `front` has turned the hinge so that the bone's front stays in front, whichever way the
    // joint bends.
    const auto hang = [&](const Vector3& up) { return Quaternion::LookRotation(Vector3::Cross(hinge, up), up); };
    return {hang(-joint), hang(joint - way * distance)};
}

} // namespace

KeyPose KeyPose::LetGo() const {
    if (!trunk.foreGrip) return *this;
    KeyPose free = *this;
    // The grip is given in the axes of the right hand, which holds the weapon. With the right hand
    // at (0.21, 0.45, 0.36) without rotation and a grip of (-0.01, 0.02, 0.26), the left hand gets
    // to (0.20, 0.47, 0.62). It keeps its own elbow direction.
    free.trunk.left.at = trunk.right.at + Quaternion::Euler(trunk.right.angles) * *trunk.foreGrip;
    free.trunk.left.angles = trunk.right.angles;
    free.trunk.foreGrip.reset();
    return free;
}

std::array<Quaternion, Skeleton::JointCount> KeyPose::Solve() const {
    // This calls itself just once, because LetGo clears foreGrip.
    if (trunk.foreGrip) return LetGo().Solve();

    std::array<Quaternion, Skeleton::JointCount> local;
    const auto set = [&](Bone joint, const Quaternion& parent, const Quaternion& own) {
        // Poses give rotations in the figure's axes, but joints need them relative to their
        // parent. So turning the hips doesn't turn the chest or the head along.
        local[Skeleton::IndexOf(joint)] = parent.Inverse() * own;
    };
    const auto bend = [&](Bone end, const Quaternion& parent, const auto& bones, const Vector3& angles) {
        const Bone lower = Skeleton::ParentOf(end);
        set(Skeleton::ParentOf(lower), parent, bones.first);
        set(lower, bones.first, bones.second);
        set(end, bones.second, Quaternion::Euler(angles));
    };

    const Quaternion hips = Quaternion::Euler(legs.hipAngles);
    const Quaternion chest = Quaternion::Euler(trunk.chestAngles);
    set(Bone::Hips, Quaternion::Identity, hips);
    set(Bone::Chest, hips, chest);
    set(Bone::Head, chest, Quaternion::Euler(trunk.headAngles));

    // The shoulder is calculated relative to the hips, like the hand. It depends on hips and
    // chest, which is why the arm's bend changes when only the trunk moves.
    const auto arm = [&](const Hand& hand, Bone upper, Bone end, float out) {
        const Vector3 shoulder = hips * Skeleton::OffsetOf(Bone::Chest) + chest * Skeleton::OffsetOf(upper);
        // `out` mirrors the elbow for the left arm: the default x of 0.8 becomes -0.8, which is
        // outwards on that side.
        const Vector3 elbow = chest * Vector3::Scale(hand.elbow, {out, 1, 1});
        bend(end, chest, Reach(Arm, hand.at - shoulder, elbow), hand.angles);
    };
    arm(trunk.left, Bone::LeftUpperArm, Bone::LeftHand, -1);
    arm(trunk.right, Bone::RightUpperArm, Bone::RightHand, 1);

    const auto leg = [&](const Foot& foot, Bone upper, Bone end) {
        const Vector3 reach = AnkleOf(foot) - legs.hips - hips * Skeleton::OffsetOf(upper);
        // The axis of the knee is between the sideways axes of hips and foot. This also works if the foot is raised in
        // front of the knee.
        const Vector3 across = hips * Vector3::Right + Quaternion::Euler(foot.angles) * Vector3::Right;
        // For a leg that hangs straight down, with hips and foot unturned, the cross product
        // points forwards, and so does the knee. The foot's angle is applied in the figure's axes,
        // so the sole keeps it however the knee bends.
        bend(end, hips, Reach(Leg, reach, Vector3::Cross(reach, across)), foot.angles);
    };
    leg(legs.left, Bone::LeftUpperLeg, Bone::LeftFoot);
    leg(legs.right, Bone::RightUpperLeg, Bone::RightFoot);
    return local;
}

// Returns steps + 1 poses. It needs at least one step, and at least two keys in ascending time,
// since it looks at the keys before and after each moment.
std::vector<KeyPose> Choreography::Sample(int steps) const {
    std::array<Clip::Track, std::tuple_size_v<decltype(ChannelsOf(std::declval<KeyPose&>()))>> tracks{};
    for (const Key& key : keys) {
        // The tracks need the real place of the left hand even while it is on the weapon.
        // Otherwise the hand would start from an unused value when it leaves the grip.
        KeyPose pose = key.pose.LetGo();
        const auto channels = ChannelsOf(pose);
        for (size_t i = 0; i < tracks.size(); ++i) tracks[i].keys.push_back({key.time, *channels[i]});
    }

    std::vector<KeyPose> poses(static_cast<size_t>(steps) + 1);
    size_t next = 1;
    for (int step = 0; step <= steps; ++step) {
        const float time = length() * static_cast<float>(step) / static_cast<float>(steps);
        KeyPose& pose = poses[static_cast<size_t>(step)];
        const auto channels = ChannelsOf(pose);
        for (size_t i = 0; i < tracks.size(); ++i) *channels[i] = tracks[i].at(time, loops);

        // If both poses hold the weapon, the hand moves with the weapon. Interpolated by itself it would leave the grip
        // on the way.
        while (next + 1 < keys.size() && keys[next].time < time) ++next;
        // The grip is kept only if the keys on both sides have one. If the later key has none, the
        // hand is already free and follows its interpolated track.
        if (keys[next - 1].pose.trunk.foreGrip) pose.trunk.foreGrip = keys[next].pose.trunk.foreGrip;
    }
    return poses;
}

Vector3 AnglesNear(const Quaternion& rotation, const Vector3& before) {
    const auto wound = [&](Vector3 angles) {
        // Adds whole turns until each angle is within 180 degrees of the one before. With 170
        // before, -175 becomes 185, a step of 15 degrees instead of 345.
        for (int axis = 0; axis < 3; ++axis) angles[axis] += 360 * std::round((before[axis] - angles[axis]) / 360);
        return angles;
    };
    const Vector3 plain = wound(rotation.eulerAngles());
    // The same rotation can be written with the x angle taken past the vertical. With (100, 0, 0)
    // before, a result of (80, 180, 180) becomes (100, 0, 0) again. The closer form is returned.
    const Vector3 over = wound({180 - plain.x, plain.y + 180, plain.z + 180});
    return (plain - before).squaredLength() <= (over - before).squaredLength() ? plain : over;
}

} // namespace Olvex::Content
