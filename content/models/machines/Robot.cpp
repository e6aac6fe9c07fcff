// The war robot: a trunk on two legs that bend backwards, and its clips.
#include "content/models/Rows.h"
#include "content/models/machines/Fittings.h"
#include "content/models/machines/MachineClips.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;

namespace {

constexpr Paint Plating = 0xc2c7cc;
// The thigh and the shin are measured from joint to joint. `Ankle` is the height of the foot's
// joint above its sole, and `Stance` the distance of each leg from the middle.
constexpr float Thigh = .85f, Shin = .95f, Ankle = .26f, Stance = .58f;

// A pose of the robot, in metres and degrees. The position of a foot is its z and y.
struct Stand {
    // With the feet on the ground, the ankles are 1.42 below the hips. The legs could reach 1.8,
    // so they are bent at rest.
    Vector3 hips = {0, 1.68f, 0};
    float heading = 0; // the direction of the legs
    Vector3 trunk = {};
    Vector2 left = {};
    Vector2 right = {};
    float arms = 0; // how far the arms hang down
    // Turns the launcher about x; negative angles lift its muzzle.
    float launcher = 0;
};

struct Bend {
    float thigh, shin, foot;
};

// Finds the angles of a leg from the triangle of hip, knee and ankle, with the law of cosines. For
// the default stand the way is (0, -1.42), which gives about 40.5 degrees for the thigh, -76 for
// the shin and 35.5 for the foot.
Bend Reach(const Vector3& hips, const Vector2& foot) {
    const Vector2 way(foot.x - hips.z, foot.y + Ankle - hips.y);
    // Keeps the triangle possible: the distance must be more than the difference of the two
    // lengths, .1, and less than their sum, 1.8. Otherwise `acos` would get a value outside of its
    // range. A foot that is too far away is not quite reached.
    const float far = Math::Clamp(way.length(), .2f, Thigh + Shin - .01f);
    const auto corner = [](float a, float b, float opposite) {
        return std::acos((a * a + b * b - opposite * opposite) / (2 * a * b)) * Math::DegreesPerRadian;
    };
    // The first term points the thigh straight at the ankle, and is 0 if that is right below. The
    // corner is added to it, which moves the knee backwards.
    const float thigh = std::atan2(-way.x, -way.y) * Math::DegreesPerRadian + corner(Thigh, far, Shin);
    // A straight leg has a corner of 180 degrees at its knee, which is no bend at all.
    const float shin = corner(Thigh, Shin, far) - 180;
    // The three angles add up to 0, so the sole stays level however the leg is bent.
    return {thigh, shin, -thigh - shin};
}

// ---- The model ----

void AddLeg(Rig& rig, const std::string& side, float x) {
    Model& m = rig.model;
    // The model at rest uses the same solution as the clips, so it already stands with its soles
    // on the ground.
    const Bend bend = Reach(Stand().hips, {});
    rig.Part(Role::Limb, side + "Thigh", {x, 0, 0}, {bend.thigh, 0, 0}, [&] {
        m.Slab({{-.26f, .16f}, {.1f, .28f}, {.34f, .02f}, {.15f, -Thigh}, {-.16f, -Thigh}}, .38f, Plating, .06f);
        AddAxle(m, {}, .46f, .17f, Gunmetal);
        AddMark(m, Patch({.02f, -.45f}, {.26f, .22f}), .38f, Side);
        // The names contain the side and the parts are nested, because `Record` finds them by
        // paths such as "LeftThigh/LeftShin/LeftFoot".
        rig.Part(Role::Limb, side + "Shin", {0, -Thigh, 0}, {bend.shin, 0, 0}, [&] {
            AddAxle(m, {}, .46f, .2f, Gunmetal);
            AddAxle(m, {}, .5f, .09f, Hazard, 6);
            m.Rod({0, -.1f, -.12f}, {0, -Shin, -.08f}, .07f, .05f, Steel);
            m.Slab({{-.06f, -.1f}, {.2f, -.16f}, {.26f, -.6f}, {.1f, -Shin}, {-.04f, -Shin}}, .32f, Plating(.88f),
                   .05f);
            rig.Part(Role::Limb, side + "Foot", {0, -Shin, 0}, {bend.foot, 0, 0}, [&] {
                AddAxle(m, {}, .4f, .14f, Gunmetal);
                m.Slab({{-.5f, -Ankle}, {-.36f, -.06f}, {.2f, -.02f}, {.3f, -Ankle}}, .44f, Gunmetal(1.3f), .04f);
                for (const float toe : {-.16f, .16f}) {
                    m.Slab({{.16f, -Ankle}, {.16f, -.02f}, {.46f, -.08f}, {.66f, -Ankle}}, .22f, Plating(.8f), .03f,
                           toe);
                }
            });
        });
    });
}

void AddTrunk(Model& m) {
    m.Lathe({{.3f, -.1f}, {.36f, .2f}}, Gunmetal);
    m.At({0, .62f, 0}, {}, [&] {
        m.Hull({{-.7f, .95f, .75f, .05f}, {-.4f, 1.3f, 1.05f}, {.35f, 1.3f, 1.05f}, {.95f, .8f, .42f, -.24f}}, Plating);
        m.Hull({{.3f, .74f, .5f, .27f}, {.52f, .72f, .46f, .22f}, {.88f, .52f, .2f, -.02f}}, Canopy, .22f);
        m.Hull({{-.5f, .6f, .12f, .5f}, {.34f, .76f, .14f, .52f}}, Side, .3f);
        m.Block({0, -.25f, .95f}, {.56f, .24f, .06f}, Side, .02f);
        m.Block({0, .02f, -.82f}, {.9f, .7f, .34f}, Gunmetal(1.3f), .06f);
        // Turned around, so that the stripes face backwards.
        m.At({0, .02f, -1}, {0, 180, 0}, [&] { AddWarningStripes(m, {}, {.7f, .18f}); });
        m.Mirror([&] {
            AddLamp(m, {.47f, -.22f, .72f}, .08f);
            m.Rod({.28f, .3f, -.84f}, {.32f, .78f, -.92f}, .09f, .11f, Gunmetal);
        });
    });
}

void AddArm(Rig& rig, const std::string& side, float x, const Model::Parts& weapon) {
    Model& m = rig.model;
    // `weapon` is called within the part, so that the gun or the launcher becomes a child of its
    // arm and moves with it.
    rig.Part(Role::Limb, side + "Arm", {x, .78f, -.05f}, [&] {
        m.Slab({{-.42f, -.16f}, {-.34f, .28f}, {.24f, .28f}, {.44f, 0}, {.34f, -.2f}}, .52f, Side, .09f);
        m.Rod({0, -.1f, -.08f}, {0, -.55f, -.12f}, .14f, .12f, Gunmetal);
        weapon();
    });
}

// ---- The clips ----

struct Key {
    float time;
    Stand stand;
};

// The clips for falling and landing end in this stand, and unfolding starts from it, so that they
// follow each other without a jump.
const Stand Folded{.hips = {0, .85f, -.05f}, .trunk = {20, 0, 0}, .arms = 50};

Stand Blend(const std::vector<Key>& keys, float time) {
    // Only the keys between the first and the last are searched. So `next` has a key before it
    // even at time 0, and is the last key if none is later. This needs at least two keys.
    const auto next =
        std::ranges::find_if(keys.begin() + 1, keys.end() - 1, [&](const Key& key) { return key.time > time; });
    const Stand &a = next[-1].stand, &b = next->stand;
    // Eases in and out, so that the robot comes to rest at each key. In the clip for unfolding,
    // time 1.35 is halfway between 1.1 and 1.6, and the hips are halfway between 1.78 and 1.68, at
    // 1.73.
    const float t = Math::SmoothStep(0, 1, Math::InverseLerp(next[-1].time, next->time, time));
    return {Vector3::Lerp(a.hips, b.hips, t),     Math::Lerp(a.heading, b.heading, t),
            Vector3::Lerp(a.trunk, b.trunk, t),   Vector2::Lerp(a.left, b.left, t),
            Vector2::Lerp(a.right, b.right, t),   Math::Lerp(a.arms, b.arms, t),
            Math::Lerp(a.launcher, b.launcher, t)};
}

// The position of a foot during a step. In the first half it is on the ground and moves backwards at a constant speed;
// in the second half it swings forwards through the air.
Vector2 StepAt(float round) {
    constexpr float Stride = .6f;
    // From 0 to 1 the foot is on the ground, from 1 to 2 in the air. A round of .25 gives .5, with
    // the foot below the hips; .75 gives 1.5, where it passes them at its highest point, .36. Both
    // formulas give -.6 at 1, so there is no jump.
    const float share = Math::Repeat(round, 1) * 2;
    if (share <= 1) return {Math::Lerp(Stride, -Stride, share), 0};
    return {Math::SmoothStep(-Stride, Stride, share - 1), .36f * std::sin((share - 1) * Math::Pi)};
}

Stand WalkAt(float round, float heading, float way) {
    // Peaks at a round of .25 and .75, when one foot passes the other. The hips are then highest,
    // at 1.68, and lowest, at 1.56, when the feet are furthest apart.
    const float swing = std::sin(round * 2 * Math::Pi);
    // The hips turn towards the heading and the trunk turns back by the same angle, so the robot
    // can walk sideways while it faces forwards. A `way` of -1 plays the steps in reverse. The
    // right foot is half a round away from the left one.
    return {.hips = {0, 1.56f + .12f * std::abs(swing), 0},
            .heading = heading,
            .trunk = {3, swing * 3 - heading, swing * 3},
            .left = StepAt(round * way),
            .right = StepAt(round * way + .5f)};
}

Ref<Clip> Record(float length, bool loops, const std::function<Stand(float time)>& standAt) {
    std::map<std::string, std::vector<ClipKey>> turns;
    std::vector<ClipKey> hips;
    // Twenty samples a second. The legs are solved anew for each of them, because blending the
    // angles of a few distant keys would let the feet slide. A clip of 2 seconds gets 41 keys, one
    // at each end included.
    const int count = static_cast<int>(std::lround(length * 20));
    for (int i = 0; i <= count; ++i) {
        const float time = length * i / count;
        const Stand stand = standAt(time);
        const auto turn = [&](const std::string& path, const Vector3& angles) {
            // The paths must match the names and the nesting of the parts in `RigRobot`.
            turns["Body/Hips" + path].push_back({time, angles});
        };
        hips.push_back({time, stand.hips});
        turn("", {0, stand.heading, 0});
        turn("/Trunk", stand.trunk);
        turn("/Trunk/LeftArm/Launcher", {stand.launcher, 0, 0});
        for (const std::string side : {"/Left", "/Right"}) {
            // The feet are given relative to the ground and not to the hips, so they stay in place
            // while the hips sink or lean.
            const Bend bend = Reach(stand.hips, side == "/Left" ? stand.left : stand.right);
            turn("/Trunk" + side + "Arm", {stand.arms, 0, 0});
            turn(side + "Thigh", {bend.thigh, 0, 0});
            turn(side + "Thigh" + side + "Shin", {bend.shin, 0, 0});
            turn(side + "Thigh" + side + "Shin" + side + "Foot", {bend.foot, 0, 0});
        }
    }
    const Ref<Clip> clip = Assets::Create<Clip>(length, loops);
    clip->Move("Body/Hips", hips);
    for (const auto& [path, keys] : turns) clip->Turn(path, keys);
    return clip;
}

Ref<Clip> Record(bool loops, const std::vector<Key>& keys) {
    // The time of the last key is the length of the clip. A looping clip needs the same stand in
    // its first and last key.
    return Record(keys.back().time, loops, [&](float time) { return Blend(keys, time); });
}

Ref<Clip> RecordWalk(float heading, float way) {
    // There are two steps in a round, so a foot touches the ground exactly at `Steps[1]`, half a
    // round after the start.
    constexpr float Round = 2 * RobotMoments::Steps[1];
    return Record(Round, true, [&](float time) { return WalkAt(time / Round, heading, way); });
}

Ref<Clip> RecordRecoil() {
    // Must be the position that `RigRobot` gives to the right arm, or else the arm would jump when
    // the clip starts.
    const Vector3 rest(.95f, .78f, -.05f);
    const Ref<Clip> clip = Assets::Create<Clip>(.1f, true);
    // Moves only the arm, whose position the other clips leave alone: they just turn it. It is
    // pushed back by .07 within .03 seconds, and returns more slowly.
    clip->Move("Body/Hips/Trunk/RightArm", {{0, rest}, {.03f, rest + Vector3(0, .015f, -.07f)}, {.1f, rest}});
    return clip;
}

} // namespace

void RigRobot(Rig& rig) {
    Model& m = rig.model;
    // The clips move the hips to absolute positions, so the model starts from the same default
    // stand.
    rig.Part(Role::Plain, "Hips", Stand().hips, [&] {
        m.Block({}, {.8f, .42f, .6f}, Gunmetal, .1f);
        m.Slab({{.25f, .14f}, {.42f, .1f}, {.34f, -.3f}, {.22f, -.3f}}, .4f, Plating(.9f), .03f);
        AddLeg(rig, "Left", -Stance);
        AddLeg(rig, "Right", Stance);
        rig.Part(Role::Turret, "Trunk", {0, .2f, 0}, [&] {
            AddTrunk(m);
            AddArm(rig, "Right", .95f, [&] {
                rig.Part(Role::Gun, "Gun", {0, -.62f, -.1f}, [&] {
                    AddRotaryGun(rig, {}, 1.85f, Gunmetal(1.3f));
                    AddAxle(m, {.05f, -.3f, -.02f}, .32f, .22f, Olive);
                });
            });
            AddArm(rig, "Left", -.95f, [&] {
                rig.Part(Role::Plain, "Launcher", {0, -.62f, -.1f}, [&] {
                    AddRocketBox(m, {0, 0, .3f}, {.56f, .56f, 1.1f}, 2, 2, Plating(.85f));
                    rig.Point("LauncherMuzzle", {0, 0, 1});
                });
            });
        });
    });
}

Ref<Clip> MakeClip(RobotClip id) {
    // Whatever a stand doesn't mention keeps its default: here both feet are on the ground at z =
    // 0, and the low hips alone make the knees bend.
    const Stand squashed{.hips = {0, .66f, -.05f}, .trunk = {30, 0, 0}, .arms = 30};
    const Stand risen{.hips = {0, 1.78f, 0}, .trunk = {-6, 0, 0}, .arms = 30};
    const Stand braced{.hips = {0, 1.45f, -.08f}, .trunk = {-8, 8, 0}, .launcher = -24};
    const Stand kicked{.hips = {0, 1.4f, -.22f}, .trunk = {-14, -4, 0}, .launcher = -30};
    const Stand struck{.hips = {0, 1.72f, -.2f}, .trunk = {-20, 14, 6}, .left = {.2f, .2f}, .arms = -25};
    const Stand fallen{.hips = {0, .6f, -.1f}, .trunk = {34, -22, 14}, .left = {.45f, 0}, .arms = 8, .launcher = 10};
    switch (id) {
        case RobotClip::Fall:
            return Record(true, {{0, Folded}, {1, Folded}});
        case RobotClip::Land:
            return Record(false, {{0, Folded}, {.12f, squashed}, {.7f, Folded}, {1, Folded}});
        case RobotClip::Unfold:
            // Rises to 1.78, a little too high, and then settles at the default stand, in which
            // the clips for standing, for the rocket and for dying begin.
            return Record(false, {{0, Folded}, {1.1f, risen}, {1.6f, {.arms = -10}}, {2, {}}});
        case RobotClip::Idle:
            return Record(true, {{0, {}}, {1.2f, {.hips = {0, 1.63f, 0}, .trunk = {2, 0, 0}}}, {2.4f, {}}});
        case RobotClip::Walk:
            return RecordWalk(0, 1);
        case RobotClip::WalkRight:
            return RecordWalk(90, 1);
        case RobotClip::WalkBack:
            return RecordWalk(0, -1);
        case RobotClip::WalkLeft:
            return RecordWalk(-90, 1);
        case RobotClip::Rocket:
            // The pose is held from .6 until the rocket is fired, so that the launcher is still at
            // that moment; the kick follows. `FireRocket` must therefore lie between .6 and .95.
            return Record(
                false,
                {{0, {}}, {.6f, braced}, {RobotMoments::FireRocket, braced}, {.95f, kicked}, {1.4f, braced}, {2, {}}});
        case RobotClip::Die:
            // The keys must be in order of time, so `Crash` has to lie between .3 and 1.6. The
            // robot lies still from then on.
            return Record(false, {{0, {}}, {.3f, struck}, {RobotMoments::Crash, fallen}, {1.6f, fallen}});
        case RobotClip::Recoil:
            return RecordRecoil();
    }
    ThrowUnknown("robot clip", id);
}

} // namespace Olvex::Content
