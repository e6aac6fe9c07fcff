// Tests the models of all machines: size, shape, muzzles, wheels and colours.
#include "content/models/machines/Machines.h"

#include <gtest/gtest.h>

#include "content/models/Materials.h"
#include "content/models/machines/BattleProps.h"
#include "content/models/machines/MachineClips.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/objects/World.h"
#include "engine/storage/Assets.h"
#include "tests/content/models/Outline.h"

using namespace Engine;

namespace Olvex::Content {
namespace {

using Game::UnitNames;
using enum UnitNames;

// Builds the models of machines, measures them through Outline and plays clips on them to check
// proportions, named parts, side colours and movement. Make hangs a model below a new object, Play
// gives it an animator with a single clip, and Advance then moves that animator on and shows the
// pose. Parts are found by names such as Muzzle, Wheel or Gun, so the tests depend on these names.
// The destructor ends the shared world after each test.
class MachineModels : public testing::Test {
protected:
    ~MachineModels() override { World::Current().End(); }

    static Object& Make(UnitNames id) { return Machines::Add(Object::Make(), id); }

    static Animator& Play(Object& model, const Ref<Clip>& clip) {
        const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
        // With one layer and one clip, nothing else is mixed into the pose that a test measures.
        controller->AddLayer("Body").Add("Only", clip);
        return model.Add<Animator>([&](Animator& animator) { animator.setController(controller); });
    }

    static void Advance(Animator& animator, float seconds) {
        // The animator is driven directly instead of by frames of the world, so a test decides
        // exactly which moment of the clip it sees.
        animator.Advance(seconds);
        animator.ShowPose();
    }
};

TEST_F(MachineModels, AllAreWithinTheirBudgetAndHaveShapesOfTheirOwn) {
    std::vector<std::pair<int, Outline>> seen;
    for (const UnitNames id : Machines::Ids()) {
        const int number = static_cast<int>(id);
        const Outline outline(Make(id), 0.1f);
        EXPECT_LE(outline.triangles, 3300) << number;
        // Each machine is compared with all before it, so every pair is checked once. More than
        // 0.2 means that over a fifth of the area covered by the two together belongs to only one
        // of them.
        for (const auto& [other, shape] : seen) EXPECT_GT(outline.Difference(shape), 0.2f) << number << " " << other;
        seen.emplace_back(number, outline);

        const Outline wreck(Machines::AddWreck(Object::Make(), id), 0.5f);
        // A wreck must rest on the ground, with its lowest point at a height of zero.
        EXPECT_NEAR(wreck.bounds.min().y, 0, 1e-3f) << number;
    }
    EXPECT_FALSE(Machines::Has(ExplosiveGrenadeLauncher));
    EXPECT_THROW(Make(ExplosiveGrenadeLauncher), ArgumentError);
}

TEST_F(MachineModels, ThoseBetweenTheWallsFitThroughAndFireOverThem) {
    for (const UnitNames id : {DefenderAutoTirbar, RusherWheely}) {
        EXPECT_LE(Machines::BoundsOf(id).size().x, 1.2f) << static_cast<int>(id);
        EXPECT_LE(Machines::BoundsOf(id).size().z, 1.6f) << static_cast<int>(id);
    }
    for (const UnitNames id : {Turret, HeavyTurret, RocketTurret}) {
        EXPECT_LE(Machines::BoundsOf(id).size().x, 2) << static_cast<int>(id);
        EXPECT_LE(Machines::BoundsOf(id).size().z, 2) << static_cast<int>(id);
    }
    for (const UnitNames id : {DefenderAutoTirbar, Turret, HeavyTurret, RocketTurret, ShooterRobot}) {
        EXPECT_GT(Make(id).FindNamed("Muzzle")->place().position().y, 1.3f) << static_cast<int>(id);
    }
}

TEST_F(MachineModels, MuzzlesGoWithTheGunAndWheelsStandOnTheGround) {
    for (const UnitNames id : Machines::Ids()) {
        const Object& model = Make(id);
        const std::vector<Object*> muzzles = Machines::PartsOf(model, "Muzzle");
        // Two truth values are compared, so the test fails both if one of these two machines has a
        // muzzle and if another machine has none.
        EXPECT_EQ(muzzles.empty(), id == DefenderHelicopter || id == RusherWheely) << static_cast<int>(id);
        for (const Object* muzzle : muzzles)
            EXPECT_TRUE(muzzle->IsBelow(*model.FindNamed("Gun"))) << static_cast<int>(id);
        for (const Object* wheel : Machines::PartsOf(model, "Wheel")) {
            // A wheel stands on the ground if its centre is one radius above it.
            EXPECT_NEAR(wheel->place().position().y, Machines::WheelRadiusOf(id), 0.07f) << static_cast<int>(id);
        }
    }
    // The loop above also passes for a model without wheels, so the number is checked for one that
    // must have them.
    EXPECT_EQ(Machines::PartsOf(Make(MrBigRocket), "Wheel").size(), 8u);
}

TEST_F(MachineModels, AllWearTheirSide) {
    Object& side = Object::Make();
    // The models are added below an object that already has the tag, and they must take their
    // colour from it.
    side.setTag("Opponent");
    // The colour of the side is expected in the second material, which has index 1.
    const auto isRed = [](const Object& model) { return model.Need<MeshRenderer>().material(1) == SideMaterial(true); };
    for (const UnitNames id : Machines::Ids()) EXPECT_TRUE(isRed(Machines::Add(side, id))) << static_cast<int>(id);
    for (const BattleProp id : {BattleProp::Crate, BattleProp::Decoy, BattleProp::MedicalKit, BattleProp::Parachute}) {
        EXPECT_TRUE(isRed(BattleProps::Add(side, id))) << BattleProps::NameOf(id);
    }
}

TEST_F(MachineModels, AWalkingRobotsFootStaysWhereItWasPutAndItsTrunkFacesAhead) {
    const std::pair<RobotClip, Vector3> walks[] = {{RobotClip::Walk, Vector3::Forward},
                                                   {RobotClip::WalkBack, -Vector3::Forward},
                                                   {RobotClip::WalkRight, Vector3::Right},
                                                   {RobotClip::WalkLeft, -Vector3::Right}};
    for (const auto& [clip, way] : walks) {
        Object& robot = Make(ShooterRobot);
        Animator& animator = Play(robot, MakeClip(clip));
        // Shortly after the start of the clip one foot is lower than the other, and that is the
        // one on the ground.
        Advance(animator, 0.05f);
        const Place &left = robot.FindNamed("LeftFoot")->place(), &right = robot.FindNamed("RightFoot")->place();
        // This is a reference and follows the foot through the later poses, while the position
        // stored below is a copy of where the foot was put.
        const Place& foot = left.position().y < right.position().y ? left : right;
        const Vector3 put = foot.position();
        for (int i = 0; i < 7; ++i) {
            Advance(animator, 0.07f);
            // The robot is moved at 2 units per second, which is 0.14 in each step and 0.98 in all
            // seven. The foot stays in place only if the clip carries it backwards just as fast.
            robot.place().Move(way * (2 * 0.07f));
            EXPECT_LT(Vector3::Distance(foot.position(), put), 0.03f) << static_cast<int>(clip);
            // A forward z of 0.98 allows the trunk to turn away by about 11 degrees.
            EXPECT_GT(robot.FindNamed("Trunk")->place().forward().z, 0.98f);
        }
    }
}

TEST_F(MachineModels, WhatUnfoldsEndsAsItWasBuilt) {
    const std::pair<UnitNames, Ref<Clip>> cases[] = {{ShooterRobot, MakeClip(RobotClip::Unfold)},
                                                     {HeavyTurret, MakeClip(TurretClip::Open)}};
    for (const auto& [id, clip] : cases) {
        Object& model = Make(id);
        // The shape is measured before the animator exists, so it shows the model as it was built.
        const Outline built(model, 0.1f);
        Animator& animator = Play(model, clip);
        Advance(animator, 0.01f);
        // The clip must begin clearly folded, or its end would prove nothing.
        EXPECT_GT(Outline(model, 0.1f).Difference(built), 0.3f);
        Advance(animator, 3);
        EXPECT_LT(Outline(model, 0.1f).Difference(built), 0.02f);
    }
}

} // namespace
} // namespace Olvex::Content
