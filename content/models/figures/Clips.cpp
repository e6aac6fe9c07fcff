#include "content/models/figures/Clips.h"

#include "content/models/figures/motion/Choreographies.h"
#include "engine/animation/Pose.h"
#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr std::string_view MotionNames[] = {
    "Stand",       "Duck",     "Run",      "Walk", "Vault", "StandReload", "DuckReload", "Aim",
    "AimKneel",    "AimLeft",  "AimRight", "Hang", "Hover", "Dead",        "Kick",       "LookAround",
    "CheckWeapon", "WipeBrow", "Talk",     "Show", "Icon",  "BigIcon",     "BindPose"};
constexpr std::string_view StanceNames[] = {"Rifle", "Pistol", "Launcher", "Grenade", "Shield", "Bow", "Revolvers"};
static_assert(std::size(MotionNames) == MotionCount && std::size(StanceNames) == StanceCount);

constexpr float StepsASecond = 15;
constexpr int FewestSteps = 16; // short clips are quick ones

// Clips blend plain numbers. Of all the angles that say the same rotation, those nearest to the key before make the
// bone go the short way.
Vector3 AnglesNear(const Quaternion& rotation, const Vector3& before) {
    const auto wound = [&](Vector3 angles) {
        for (int axis = 0; axis < 3; ++axis) angles[axis] += 360 * std::round((before[axis] - angles[axis]) / 360);
        return angles;
    };
    const Vector3 plain = wound(rotation.eulerAngles());
    const Vector3 over = wound({180 - plain.x, plain.y + 180, plain.z + 180});
    return (plain - before).squaredLength() <= (over - before).squaredLength() ? plain : over;
}

// What never changes needs one key.
std::vector<ClipKey> Thinned(std::vector<ClipKey> keys) {
    if (std::ranges::all_of(keys, [&](const ClipKey& key) { return key.value == keys[0].value; })) keys.resize(1);
    return keys;
}

// Of the joints from one to another; the hips bring their place with them.
Ref<Clip> Bake(const Choreography& choreography, Bone first, Bone last) {
    const float length = choreography.length();
    const int steps = std::max(FewestSteps, static_cast<int>(std::ceil(length * StepsASecond)));
    std::vector<ClipKey> places;
    std::array<std::vector<ClipKey>, Skeleton::JointCount> turns;
    for (const KeyPose& pose : choreography.Sample(steps)) {
        const float time = length * static_cast<float>(places.size()) / static_cast<float>(steps);
        places.push_back({time, pose.legs.hips});
        const auto rotations = pose.Solve();
        for (size_t i = 0; i < turns.size(); ++i) {
            turns[i].push_back(
                {time, AnglesNear(rotations[i], turns[i].empty() ? Vector3::Zero : turns[i].back().value)});
        }
    }

    const Ref<Clip> clip = Assets::Create<Clip>(length, choreography.loops);
    if (first == Bone::Hips) clip->Move(Skeleton::PathOf(Bone::Hips), Thinned(places));
    for (size_t i = Skeleton::IndexOf(first); i <= Skeleton::IndexOf(last); ++i) {
        clip->Turn(Skeleton::PathOf(Skeleton::Joint(i)), Thinned(turns[i]));
    }
    return clip;
}

Ref<Clip> MakeKick() {
    const Ref<Clip> clip = Assets::Create<Clip>(0.08f);
    clip->Move(Skeleton::PathOf(Bone::Hold), {{0, {}}, {0.02f, {0, 0, -0.04f}}, {0.08f, {}}});
    return clip;
}

// Each revolver jumps up in its turn.
Ref<Clip> MakeRevolverKicks() {
    const Ref<Clip> clip = Assets::Create<Clip>(0.6f, true);
    const auto jump = [&](Bone holder, float shot) {
        const auto keys = [&](const Vector3& peak) {
            return std::vector<ClipKey>{{0, {}}, {shot, {}}, {shot + 0.04f, peak}, {shot + 0.19f, {}}, {0.6f, {}}};
        };
        clip->Move(Skeleton::PathOf(holder), keys({0, 0, -0.03f}));
        clip->Turn(Skeleton::PathOf(holder), keys({-24, 0, 0}));
    };
    jump(Bone::Hold, Moments::RevolverShots[0]);
    jump(Bone::LeftProp, Moments::RevolverShots[1]);
    return clip;
}

Ref<Clip> MakeClip(Motion motion, Stance stance) {
    if (motion != Motion::Kick) return Bake(ChoreographyOf(motion, stance), Bone::Hips, Bone::RightFoot);
    if (stance == Stance::Bow) return Bake(ChoreographyOf(motion, stance), Bone::LeftUpperArm, Bone::LeftHand);
    return stance == Stance::Revolvers ? MakeRevolverKicks() : MakeKick();
}

template <class Id>
std::string_view NameIn(std::span<const std::string_view> names, Id id, const std::string& what) {
    const auto index = static_cast<size_t>(id);
    if (index >= names.size()) throw ArgumentError("there is no " + what + " " + std::to_string(index));
    return names[index];
}

} // namespace

Ref<Clip> ClipOf(Motion motion, Stance stance) {
    static std::map<std::pair<Motion, Stance>, Ref<Clip>> made;
    Ref<Clip>& clip = made[{motion, stance}];
    if (clip) return clip;
    const std::string name = std::string(NameOf(stance)) + " " + std::string(NameOf(motion));
    clip = MakeClip(motion, stance);
    clip->name = name;
    return clip;
}

void TakePose(const Skeleton& skeleton, Motion motion, Stance stance, float time) {
    const Clip& clip = *ClipOf(motion, stance);
    Pose pose;
    pose.Bind(skeleton.figure(), clip);
    pose.Begin();
    pose.Mix(clip, time / clip.length(), 1);
    pose.EndLayer(1);
    pose.Write();
}

std::string_view NameOf(Motion motion) { return NameIn(MotionNames, motion, "motion"); }

std::string_view NameOf(Stance stance) { return NameIn(StanceNames, stance, "stance"); }

} // namespace Olvex::Content
