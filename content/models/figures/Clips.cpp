/*
 * Makes animation clips from choreographies, and hands them out by motion and stance. A
 * choreography is sampled into whole-body poses, these are solved into joint angles, and the
 * angles become the keys of a clip; if neighbouring keys differ too much, this is repeated with
 * more samples. Most recoils are instead written directly as a few keys. Finished clips stay in a
 * map, from which animators and still poses are served alike.
 */
#include "content/models/figures/Clips.h"

#include "content/models/figures/motion/Choreographies.h"
#include "engine/animation/AnimatedPose.h"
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
// This compares the numbers of names and not their order. A new value in the middle of an enum
// needs its name at the same place.
static_assert(std::size(MotionNames) == MotionCount && std::size(StanceNames) == StanceCount);

constexpr float StepsASecond = 15;
constexpr int FewestSteps = 16; // since short clips have fast movements

// The largest change of a bone's angles between two keys, in degrees. Larger ones can't be interpolated well. They
// occur if a bone turns fast or points nearly straight up or down. The clip then gets more keys.
constexpr float WidestStep = 45;
// This limit ends the doubling, but it isn't a strict maximum: 40 steps may still become 80. A
// clip of 5 seconds starts with 75 and isn't refined.
constexpr int MostSteps = 64;

// A value that never changes only needs one key.
std::vector<ClipKey> Thinned(std::vector<ClipKey> keys) {
    // The comparison is exact, so even a tiny change keeps the whole list.
    if (std::ranges::all_of(keys, [&](const ClipKey& key) { return key.value == keys[0].value; })) keys.resize(1);
    return keys;
}

struct Solution {
    std::vector<ClipKey> places; // the positions of the hips
    std::array<std::vector<ClipKey>, Skeleton::JointCount> turns;
    float widestStep = 0; // the largest change of any joint between two keys
};

Solution Solve(const Choreography& choreography, int steps) {
    Solution solution;
    for (const KeyPose& pose : choreography.Sample(steps)) {
        // The number of keys stored so far serves as the index of the pose, so the time must be
        // computed before the next key is added. In a clip of 2 seconds with 32 steps, pose 8 is
        // at 0.5.
        const float time =
            choreography.length() * static_cast<float>(solution.places.size()) / static_cast<float>(steps);
        solution.places.push_back({time, pose.legs.hips});
        const auto rotations = pose.Solve();
        for (size_t i = 0; i < rotations.size(); ++i) {
            std::vector<ClipKey>& keys = solution.turns[i];
            // One rotation can be written with different angles, such as 179 and -181 degrees.
            // Staying near the previous key prevents a needless full turn between two keys.
            const Vector3 angles = AnglesNear(rotations[i], keys.empty() ? Vector3::Zero : keys.back().value);
            if (!keys.empty())
                solution.widestStep = std::max(solution.widestStep, (angles - keys.back().value).length());
            // The step measured above is the length of the difference of all three angles, so 30
            // degrees on each axis count as 52 and are too much.
            keys.push_back({time, angles});
        }
    }
    return solution;
}

// Makes a clip for the joints from `first` to `last`. Only clips with the hips also move the figure.
Ref<Clip> Bake(const Choreography& choreography, Bone first, Bone last) {
    const float length = choreography.length();
    // One second would need 15 steps and gets 16, two seconds get 30. The doubling below considers
    // the whole body, even if the clip will contain just a part of it.
    int steps = std::max(FewestSteps, static_cast<int>(std::ceil(length * StepsASecond)));
    Solution solution = Solve(choreography, steps);
    while (solution.widestStep > WidestStep && steps < MostSteps) solution = Solve(choreography, steps *= 2);

    const Ref<Clip> clip = Assets::Create<Clip>(length, choreography.loops);
    if (first == Bone::Hips) clip->Move(Skeleton::PathOf(Bone::Hips), Thinned(solution.places));
    // The range includes both ends and follows the order of the joints in the skeleton, so a
    // change of that order changes which joints a partial clip moves.
    for (size_t i = Skeleton::IndexOf(first); i <= Skeleton::IndexOf(last); ++i) {
        clip->Turn(Skeleton::PathOf(Skeleton::Joint(i)), Thinned(solution.turns[i]));
    }
    return clip;
}

// The weapon jumps back by 4 cm within 0.02 seconds, and returns more slowly.
Ref<Clip> MakeKick() {
    const Ref<Clip> clip = Assets::Create<Clip>(0.08f);
    clip->Move(Skeleton::PathOf(Bone::Hold), {{0, {}}, {0.02f, {0, 0, -0.04f}}, {0.08f, {}}});
    return clip;
}

// Both revolvers recoil, one after the other.
Ref<Clip> MakeRevolverKicks() {
    const Ref<Clip> clip = Assets::Create<Clip>(0.6f, true);
    const auto jump = [&](Bone holder, float shot) {
        const auto keys = [&](const Vector3& peak) {
            // For the shot at 0.4 the keys are at 0, 0.4, 0.44, 0.59 and 0.6. A shot after 0.41
            // would put the fourth key behind the last one.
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
    // The recoil of a bow is a choreography too, but it is limited to the joints from the left
    // upper arm to the right hand, so that hips and legs stay with the layer below.
    if (stance == Stance::Bow) return Bake(ChoreographyOf(motion, stance), Bone::LeftUpperArm, Bone::RightHand);
    return stance == Stance::Revolvers ? MakeRevolverKicks() : MakeKick();
}

template <class Id>
std::string_view NameIn(std::span<const std::string_view> names, Id id, const std::string& what) {
    const auto index = static_cast<size_t>(id);
    // The index is checked first because an enum can hold a number without a name, and the array
    // wouldn't notice.
    if (index >= names.size()) throw ArgumentError("there is no " + what + " " + std::to_string(index));
    return names[index];
}

} // namespace

Ref<Clip> ClipOf(Motion motion, Stance stance) {
    static std::map<std::pair<Motion, Stance>, Ref<Clip>> made;
    // References into a map stay valid when it grows. If an id is unknown, NameOf throws before a
    // clip is made; the entry stays empty, and the next call tries again.
    Ref<Clip>& clip = made[{motion, stance}];
    if (clip) return clip;
    const std::string name = std::string(NameOf(stance)) + " " + std::string(NameOf(motion));
    clip = MakeClip(motion, stance);
    clip->name = name;
    return clip;
}

void TakePose(const Skeleton& skeleton, Motion motion, Stance stance, float time) {
    const Clip& clip = *ClipOf(motion, stance);
    AnimatedPose pose;
    pose.Bind(skeleton.figure(), clip);
    pose.Begin();
    // The pose takes the time as a share of the clip: 0.6 seconds of a clip of 1.2 become 0.5. The
    // clip is mixed with full weight, as it is alone.
    pose.Mix(clip, time / clip.length(), 1);
    pose.EndLayer(1);
    pose.Write();
}

std::string_view NameOf(Motion motion) { return NameIn(MotionNames, motion, "motion"); }

std::string_view NameOf(Stance stance) { return NameIn(StanceNames, stance, "stance"); }

} // namespace Olvex::Content
