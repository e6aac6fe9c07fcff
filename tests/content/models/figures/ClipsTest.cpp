// Tests the animation clips of figures: length, feet, hands and weapons.
#include "content/models/figures/Clips.h"

#include <gtest/gtest.h>

#include "content/models/figures/FigureModel.h"
#include "engine/animation/AnimatedPose.h"
#include "engine/picture/renderers/MeshRenderer.h"

using namespace Engine;

namespace Olvex::Content {
namespace {

using enum Bone;
using enum Motion;

// Plays the clips of figures on a skeleton and measures where feet, hands, head and weapon end up.
// Most goes through the given motions and stances, calls a measurement at many moments and keeps
// the highest value, which Below compares with a limit and reports with its clip and time. A lower
// limit is therefore tested by measuring a negative value or a shortfall. Other tests take a
// single pose with TakePose and read the bones through At. The skeleton belongs to the fixture, so
// each test starts with a new one.
template <class Id, size_t Count>
std::vector<Id> All() {
    std::vector<Id> all;
    // The ids are made from numbers, so they must run from 0 without gaps.
    for (size_t i = 0; i < Count; ++i) all.push_back(static_cast<Id>(i));
    return all;
}
const std::vector<Motion> AllMotions = All<Motion, MotionCount>();
const std::vector<Stance> AllStances = All<Stance, StanceCount>();
const std::vector<Motion> UprightAims = {Aim, AimLeft, AimRight, Walk};

// A skeleton at the origin, looking along the z axis.
class Clips : public testing::Test {
protected:
    // The highest value of a measurement, and where it occurred.
    struct Peak {
        // Any first measurement is higher than this, even a negative one.
        float value = -Math::Infinity;
        std::string where;
    };

    // Also measures between the keys of a clip, where interpolated angles may be wrong.
    Peak Most(const std::vector<Motion>& motions, const std::vector<Stance>& stances,
              const std::function<float()>& measure, float step = 0.013f) {
        Peak peak;
        for (const Motion motion : motions) {
            for (const Stance stance : stances) {
                const Clip& clip = *ClipOf(motion, stance);
                // Each clip starts from a known pose instead of the one its predecessor left. A
                // kick is laid over the aiming pose.
                TakePose(figure, motion == Kick ? Aim : motion, stance);
                AnimatedPose pose;
                pose.Bind(figure.figure(), clip);
                // Clips of up to a second are measured every 0.013 seconds. Longer ones take
                // larger steps, 0.091 seconds for a clip of 7 seconds, so that none needs more
                // than about 77. The time is a member because some measurements depend on it.
                for (time = 0; time <= clip.length(); time += step * std::max(clip.length(), 1.0f)) {
                    pose.Begin();
                    // The time is passed as a share of the length, so the length must not be zero.
                    pose.Mix(clip, time / clip.length(), 1);
                    pose.EndLayer(1);
                    pose.Write();
                    const float value = measure();
                    if (!(value <= peak.value)) peak = {value, clip.name + " at " + std::to_string(time)};
                }
            }
        }
        return peak;
    }
    static testing::AssertionResult Below(const Peak& peak, float limit) {
        // A value equal to the limit fails, and so does one that is not a number.
        if (peak.value < limit) return testing::AssertionSuccess();
        return testing::AssertionFailure() << peak.value << " in " << peak.where;
    }

    // The point is given in the bone's own coordinates, so it moves and turns with the bone.
    Vector3 At(Bone bone, const Vector3& point = {}) const { return figure[bone].place().PointToWorld(point); }
    float Sole(Bone foot) const {
        // The lower of heel and toe counts, so a tilted foot is measured where it comes closest to
        // the ground.
        return std::min(At(foot, {0, -Skeleton::Ankle, -Skeleton::Heel}).y,
                        At(foot, {0, -Skeleton::Ankle, Skeleton::Toe}).y);
    }
    float LowerSole() const { return std::min(Sole(LeftFoot), Sole(RightFoot)); }

    // How deep a point is inside the trunk, the head or a thigh; negative if it is outside.
    float DepthInBody(const Vector3& point) const {
        // Each box is given by its centre and size in the coordinates of its bone. The one of the
        // chest, for example, reaches from 0 to 0.42 in height.
        static const std::pair<Bone, Box> parts[] = {{Hips, {{}, {0.3f, 0.2f, 0.22f}}},
                                                     {Chest, {{0, 0.21f, 0}, {0.32f, 0.42f, 0.26f}}},
                                                     {Head, {{0, 0.19f, 0}, {0.24f, 0.3f, 0.25f}}},
                                                     {LeftUpperLeg, {{0, -0.2f, 0}, {0.15f, 0.42f, 0.17f}}},
                                                     {RightUpperLeg, {{0, -0.2f, 0}, {0.15f, 0.42f, 0.17f}}}};
        float depth = -Math::Infinity;
        for (const auto& [bone, box] : parts) {
            const Vector3 local = figure[bone].place().PointToLocal(point);
            // For each axis this is the distance to the nearer side of the box, and it is negative
            // beyond that side.
            const Vector3 room = Vector3::Min(local - box.min(), box.max() - local);
            // Within one box the smallest distance counts, and among the boxes the deepest. At the
            // centre of the hips the distances are 0.15, 0.1 and 0.11, so the depth is 0.1.
            depth = std::max(depth, std::min({room.x, room.y, room.z}));
        }
        return depth;
    }

    Skeleton figure = Skeleton::Build(Object::Make("Figure"));
    float time = 0; // the time in the clip that is being measured
};

TEST_F(Clips, LastAsLongAsTheGameCountsOn) {
    // The rifle is the default. The last cases show that the length of a kick and whether it loops
    // depend on the stance.
    constexpr struct {
        Motion motion;
        float length;
        bool loops;
        Stance stance = Stance::Rifle;
    } cases[] = {{Stand, 2, true},
                 {Duck, 2, true},
                 {Motion::Run, 0.6f, true},
                 {Walk, 1, true},
                 {Vault, 0.8f, false},
                 {StandReload, 1.5f, false},
                 {DuckReload, 1.5f, false},
                 {AimKneel, 1.6f, true},
                 {AimLeft, 1.6f, true, Stance::Grenade},
                 {Hang, 2, true},
                 {Dead, 0.9f, false},
                 {Motion::Show, 7, false},
                 {Kick, 0.08f, false},
                 {Kick, 1.2f, true, Stance::Bow},
                 {Kick, 0.6f, true, Stance::Revolvers}};
    for (const auto& [motion, length, loops, stance] : cases) {
        const Clip& clip = *ClipOf(motion, stance);
        EXPECT_FLOAT_EQ(clip.length(), length) << clip.name;
        EXPECT_EQ(clip.loops, loops) << clip.name;
        // Asking again must give the same clip, not an equal copy.
        EXPECT_EQ(&clip, ClipOf(motion, stance).get());
    }
    // The counts are one above the last valid ids, so they are the first that must be refused.
    EXPECT_THROW(ClipOf(static_cast<Motion>(MotionCount), Stance::Rifle), ArgumentError);
    EXPECT_THROW(ClipOf(Stand, static_cast<Stance>(StanceCount)), ArgumentError);
}

TEST_F(Clips, NoJointJumpsAndLoopsClose) {
    constexpr float Step = 1 / 200.0f;
    for (const Motion motion : AllMotions) {
        for (const Stance stance : AllStances) {
            const Clip& clip = *ClipOf(motion, stance);
            for (const Clip::Track& track : clip.tracks()) {
                if (track.kind != Clip::Track::Rotation) continue;
                // The track holds angles, but rotations are compared, so 359 degrees and 1 degree
                // are only 2 apart.
                const auto at = [&](float seconds) { return Quaternion::Euler(track.at(seconds, clip.loops)); };
                float most = 0;
                // Of long clips only the first three seconds are examined.
                for (float t = 0; t < std::min(clip.length(), 3.0f); t += Step)
                    most = std::max(most, Quaternion::Angle(at(t), at(t + Step)));
                // 12 degrees within 1/200 of a second would be 2400 degrees per second, far beyond
                // a quick but smooth movement.
                EXPECT_LT(most, 12) << clip.name << ": " << track.path;
                // A clip that doesn't loop may end anywhere, so it passes at once.
                EXPECT_TRUE(!clip.loops || Quaternion::Angle(at(0), at(clip.length())) < 0.5f)
                    << clip.name << ": " << track.path;
            }
        }
    }
}

TEST_F(Clips, FeetStandOnTheGroundAndNeverSinkIntoIt) {
    // The sign is turned round, so the highest value is the deepest that a sole sinks into the
    // ground.
    EXPECT_TRUE(Below(Most(AllMotions, AllStances, [&] { return -LowerSole(); }), 0.02f));
    const std::vector<Motion> standing = {Stand,        Duck,     StandReload, DuckReload,  Aim,      AimKneel,
                                          AimLeft,      AimRight, LookAround,  CheckWeapon, WipeBrow, Talk,
                                          Motion::Show, Icon,     BigIcon,     BindPose};
    // The higher of the two soles is measured, so both feet must be down in these motions.
    EXPECT_TRUE(Below(Most(standing, AllStances, [&] { return std::max(Sole(LeftFoot), Sole(RightFoot)); }), 0.01f));
    // In a walk one foot may be lifted, but the lower one must stay near the ground at every
    // moment.
    EXPECT_TRUE(Below(Most({Walk}, AllStances, [&] { return LowerSole(); }), 0.025f));
}

TEST_F(Clips, ARunnersFootIsDownAtEachStepAndKeepsUpWithTheGround) {
    // Each moment of a step belongs to the foot that comes down at it.
    for (const auto& [step, foot] : {std::pair(Moments::RunSteps[0], LeftFoot), {Moments::RunSteps[1], RightFoot}}) {
        TakePose(figure, Motion::Run, Stance::Rifle, step - 0.03f);
        const float before = At(foot).z;
        EXPECT_NEAR(Sole(foot), 0, 0.01f);
        TakePose(figure, Motion::Run, Stance::Rifle, step + 0.03f);
        // The figure runs on the spot, so a foot on the ground must move backwards at running
        // speed. At 4 units per second that is 0.24 within the 0.06 seconds between the two poses.
        EXPECT_NEAR((before - At(foot).z) / 0.06f, 4, 0.4f);
    }
}

TEST_F(Clips, TheVaultClearsALowWall) {
    // While the figure is over the wall, the lower sole must be higher than 1.15. At other times
    // -1 is returned, which is always below the limit of 0.
    const auto overTheWall = [&] { return time > 0.27f && time < 0.52f ? 1.15f - LowerSole() : -1; };
    EXPECT_TRUE(Below(Most({Vault}, AllStances, overTheWall), 0));
}

TEST_F(Clips, ADuckedHeadStaysBelowTheWall) {
    const auto top = [&] {
        float highest = 0;
        // All four upper corners of a box round the head are measured, since a tilted head may be
        // highest at any of them.
        for (const float x : {-0.14f, 0.14f})
            highest = std::max({highest, At(Head, {x, 0.38f, -0.14f}).y, At(Head, {x, 0.38f, 0.14f}).y});
        return highest;
    };
    // The limit is just under the height of the low covers, which the scenery test expects to be
    // 1.1.
    EXPECT_TRUE(Below(Most({Duck, DuckReload}, AllStances, top), 1.08f));
}

TEST_F(Clips, AimedWeaponsAreInTheirPlacesAndPointAhead) {
    constexpr std::pair<Stance, Vector3> places[] = {{Stance::Rifle, {0.16f, 1.29f, 0.3f}},
                                                     {Stance::Pistol, {0.08f, 1.35f, 0.44f}},
                                                     {Stance::Launcher, {0.2f, 1.36f, 0.2f}}};
    for (const auto& [stance, place] : places) {
        // Leaning out shifts the weapon sideways without changing its height or its distance
        // ahead. A rifle at x = 0.16 must move to -1.04 on the left and 1.06 on the right.
        for (const auto& [motion, sideways] : {std::pair(Aim, 0.0f), {AimLeft, -1.2f}, {AimRight, 0.9f}}) {
            const Vector3 wanted = place + Vector3::Right * sideways;
            EXPECT_TRUE(Below(Most({motion}, {stance}, [&] { return Vector3::Distance(At(Weapon), wanted); }), 0.01f));
        }
    }
    std::vector<Stance> shooting = AllStances;
    // The direction is not checked for the grenade stance.
    std::erase(shooting, Stance::Grenade);
    // The angle is in degrees, and it must stay below one during the whole clip.
    const auto astray = [&] { return Vector3::Angle(figure[Weapon].place().forward(), Vector3::Forward); };
    EXPECT_TRUE(Below(Most({Aim, AimKneel, AimLeft, AimRight, Walk, Hover}, shooting, astray), 1));
}

TEST_F(Clips, WhoAimsUprightShootsOverALowWallAndCanBeHit) {
    // The shortfall to a height of 1.2 is measured, so a result below 0 means that the chest point
    // is always higher.
    EXPECT_TRUE(Below(Most(UprightAims, AllStances, [&] { return 1.2f - At(ChestPoint).y; }), 0));

    std::vector<std::pair<const WeaponModel*, Stance>> armed;
    // Here the stance follows from the weapon, while the units below bring a stance of their own.
    for (const auto id : WeaponModel::Ids()) armed.emplace_back(&WeaponModel::Of(id), StanceOf(WeaponModel::Of(id)));
    for (const auto id : FigureModel::UnitIds())
        armed.emplace_back(&WeaponModel::Of(FigureModel::Of(id).weapon), FigureModel::Of(id).stance);
    for (const auto& [weapon, stance] : armed) {
        for (const Motion motion : {Aim, AimLeft, AimRight}) {
            TakePose(figure, motion, stance, Moments::Throw);
            // The muzzle is given in the coordinates of the weapon, so it is measured from the
            // bone that holds it.
            EXPECT_GT(At(Hold, weapon->muzzle).y, 1.3f) << ClipOf(motion, stance)->name;
        }
    }
}

TEST_F(Clips, TheLeftHandStaysOnTheWeaponAndCanReachAnyForeGrip) {
    const std::vector<Motion> aims = {Aim, AimKneel, AimLeft, AimRight, Walk, Hover};
    std::vector<Motion> carrying = aims;
    // The hand must also stay on a rifle that is merely carried. The other weapons are only
    // checked while aiming.
    carrying.insert(carrying.end(), {Stand, Duck, Motion::Run, LookAround, CheckWeapon});
    const auto offOf = [&](UnitWeapon weapon) {
        // The weapon is captured by value because the inner function is called after the outer one
        // has returned, when its parameter no longer exists.
        return [&, weapon] { return Vector3::Distance(At(LeftHand), At(Hold, WeaponModel::Of(weapon).foreGrip)); };
    };
    EXPECT_TRUE(Below(Most(carrying, {Stance::Rifle}, offOf(UnitWeapon::Rifle)), 0.04f));
    EXPECT_TRUE(Below(Most(aims, {Stance::Launcher}, offOf(UnitWeapon::Rpg)), 0.06f));
    EXPECT_TRUE(Below(Most(aims, {Stance::Pistol}, offOf(UnitWeapon::Revolver)), 0.06f));

    for (const auto id : WeaponModel::Ids()) {
        const WeaponModel& weapon = WeaponModel::Of(id);
        if (StanceOf(weapon) == Stance::Grenade) continue;
        TakePose(figure, Aim, StanceOf(weapon));
        // A grip can be reached only if it is no farther from the shoulder than the stretched arm
        // is long. This is checked for each weapon, as their grips lie in different places.
        EXPECT_LT(Vector3::Distance(At(LeftUpperArm), At(Hold, weapon.foreGrip)),
                  Skeleton::UpperArm + Skeleton::LowerArm)
            << "weapon " << static_cast<int>(id);
    }
}

TEST_F(Clips, NothingPassesThroughTheBodyOrTheGround) {
    const struct {
        Stance stance;
        UnitWeapon weapon;
        // Unless a case says otherwise, the weapon is in the main hold. The shield and the second
        // revolver are measured at the left hand's prop.
        Bone hand = Hold;
    } cases[] = {{Stance::Rifle, UnitWeapon::Rifle},
                 {Stance::Pistol, UnitWeapon::Revolver},
                 {Stance::Launcher, UnitWeapon::Rpg},
                 {Stance::Grenade, UnitWeapon::Grenade},
                 {Stance::Shield, UnitWeapon::Smg},
                 {Stance::Shield, UnitWeapon::Shield, LeftProp},
                 {Stance::Bow, UnitWeapon::Bow},
                 {Stance::Revolvers, UnitWeapon::Revolver},
                 {Stance::Revolvers, UnitWeapon::Revolver, LeftProp}};
    for (const auto& each : cases) {
        const std::vector<Vector3>& corners = WeaponModel::Of(each.weapon).body->vertices();
        const auto depth = [&] {
            float deepest = std::max(DepthInBody(At(LeftHand)), DepthInBody(At(RightHand)));
            // Every seventh corner is enough to find a weapon that passes through, and keeps the
            // many poses affordable.
            for (size_t i = 0; i < corners.size(); i += 7) {
                const Vector3 corner = At(each.hand, corners[i]);
                // The ground is at height zero, so the negative height is the depth below it. The
                // deepest point counts, whether it is in the body or in the ground.
                deepest = std::max({deepest, -corner.y, DepthInBody(corner)});
            }
            return deepest;
        };
        for (const Motion motion : AllMotions) {
            // On the rope the weapon is put away, and outfits are shown without one.
            if (motion == Hang || motion == BindPose) continue;
            // Each motion is tested by itself, so every one that fails is reported. The steps are
            // coarser than usual because each pose measures many corners.
            EXPECT_TRUE(Below(Most({motion}, {each.stance}, depth, 0.045f), 0.035f)) << "in " << figure[each.hand].name;
        }
    }
}

TEST_F(Clips, AKickMovesOnlyTheWeaponAndTheArcherDrawsHisString) {
    TakePose(figure, Aim, Stance::Rifle);
    const Vector3 hand = At(RightHand);
    TakePose(figure, Kick, Stance::Rifle, 0.02f);
    // The hand must not move at all, so the recoil is wholly in the bone that holds the weapon,
    // 0.04 behind the hand.
    EXPECT_EQ(At(RightHand), hand);
    EXPECT_NEAR(At(Hold).z, hand.z - 0.04f, 0.001f);

    const auto fromTheString = [&](float seconds) {
        TakePose(figure, Kick, Stance::Bow, seconds);
        // The result points from the bow's fore grip to the prop in the left hand, so a negative z
        // means that the prop is drawn back.
        return At(LeftProp) - At(Hold, WeaponModel::Of(UnitWeapon::Bow).foreGrip);
    };
    for (const Motion motion : {Aim, AimKneel}) {
        // The pose is taken first because the drawing motion is laid over it, whether the archer
        // stands or kneels.
        TakePose(figure, motion, Stance::Bow);
        // When the arrow is placed the prop is at the grip, and by the time it is loosed it must
        // have been drawn back by more than 0.25.
        EXPECT_LT(fromTheString(Moments::PlaceArrow).length(), 0.06f);
        EXPECT_LT(fromTheString(Moments::LooseArrow).z, -0.25f);
    }
}

TEST_F(Clips, TheDeadLieFlatBehindWhereTheyStood) {
    // This is the full length of the clip, so the final pose is measured.
    TakePose(figure, Dead, Stance::Rifle, 0.9f);
    EXPECT_LT(At(HeadPoint).y, 0.3f);
    // The figure stood at the origin looking along z, so a head beyond -1 has fallen backwards.
    EXPECT_LT(At(HeadPoint).z, -1);
}

} // namespace
} // namespace Olvex::Content
