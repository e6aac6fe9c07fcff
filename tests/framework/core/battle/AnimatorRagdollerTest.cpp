// Tests how an animated character falls as a ragdoll and gets up again.
#include "framework/core/battle/AnimatorRagdoller.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/physics/MeshCollider.h"
#include "framework/core/pool/CacheObject.h"
#include "framework/presentation/FreezeTransform.h"
#include "tests/framework/core/battle/Dummy.h"

using Engine::Quaternion;
using Engine::Vector3;
using namespace Olvex::Framework;

namespace {

// Counts changes of state, to tell a call that is ignored from one that takes effect. The
// ragdoller must exist when this is added, since it is looked up at once.
class Counter : public Engine::Component {
public:
    int changes = 0;

    void Created() override { Find<AnimatorRagdoller>()->stateChanged.Add(this, &Counter::Count); }

private:
    void Count() { ++changes; }
};

class AnimatorRagdollerTest : public testing::Test {
protected:
    AnimatorRagdollerTest() {
        // The box reaches from -1 to 0 in height, so its upper side is the ground at 0. The figure
        // is made earlier, with the members, but no frame runs until the ground is there.
        Engine::Object::Make("ground").Add<Engine::BoxCollider>([](Engine::BoxCollider& box) {
            box.setCenter({0, -0.5f, 0});
            box.setSize({100, 1, 100});
        });
        Pass(0.1);
    }
    // Splits the time into steps of 0.02 seconds, fifty a second, so that bodies move in small
    // steps: 0.1 seconds are five frames. Rounding keeps a product such as 0.1 times 50 from
    // losing a frame.
    static void Pass(double seconds) {
        for (int i = 0; i < std::lround(seconds * 50); ++i) Engine::World::Current().RunFrame(0.02);
    }

    // The order of these members matters, as each of the others is found through the figure or the
    // ragdoller above it.
    Engine::Object& dummy = MakeDummy(MakeDummyController());
    AnimatorRagdoller& ragdoller = dummy.Need<AnimatorRagdoller>();
    Engine::Place& hips = ragdoller.rootChildBody->place();
    Counter& counter = dummy.Add<Counter>();
};

TEST_F(AnimatorRagdollerTest, FallsAndGetsUpWhereItLies) {
    // The hips' forward axis points up when it lies on its back and down when on its belly. In
    // both cases their upward axis, and so the head, points along x.
    const struct {
        Quaternion lying;
        const char* state;
    } cases[] = {{Quaternion::LookRotation(Vector3::Up, Vector3::Right), "Body.GetUpFromBack"},
                 {Quaternion::LookRotation(-Vector3::Up, Vector3::Right), "Body.GetUpFromBelly"}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.state);
        counter.changes = 0;
        ragdoller.setIsRagdolled(true);
        // Asking for the state it is in already changes nothing and isn't counted.
        ragdoller.setIsRagdolled(true);
        EXPECT_EQ(counter.changes, 1);
        EXPECT_EQ(ragdoller.GetRigidbodies().size(), 2u);
        hips.Set({5, 0.5f, 3}, each.lying);
        Pass(1);
        const Vector3 lay = hips.position();
        EXPECT_LT(lay.y, 0.2f) << "it lies on the ground";
        EXPECT_GT(ragdoller.head->place().position().x, lay.x + 0.4f) << "and its head points along x";

        ragdoller.setIsRagdolled(false);
        // One step is enough to choose the state by the side it lies on, and too short for the
        // hips to move far from where they lay.
        Pass(0.02);
        EXPECT_EQ(dummy.Need<Engine::Animator>().state().hash, each.state);
        EXPECT_LT((hips.position() - lay).length(), 0.1f) << "it begins as it lay";
        EXPECT_LT(Quaternion::Angle(hips.rotation(), each.lying), 20);
        ragdoller.setIsRagdolled(true);
        EXPECT_EQ(counter.changes, 2) << "no second fall while it gets up";
        Pass(0.5);
        EXPECT_FALSE(ragdoller.isRagdolled());
        EXPECT_NEAR(hips.up().y, 1, 1e-4f);
        EXPECT_GT(dummy.place().forward().x, 0.95f) << "it faces where its head lay";
        // One change for the fall and one for getting up; the refused fall adds none.
        EXPECT_EQ(counter.changes, 2);
        // Puts the figure back at the start, so that the second case doesn't begin where the first
        // ended.
        dummy.place().Set(Vector3::Zero, Quaternion::Identity);
        Pass(0.02);
    }
}

TEST_F(AnimatorRagdollerTest, BodiesThatWereStoppedRest) {
    ragdoller.setIsRagdolled(true);
    Pass(0.2);
    // Makes sure that the body is moving, or the stop below would prove nothing. No frame runs
    // after it, so the zero is there at once.
    EXPECT_LT(ragdoller.rootChildBody->velocity().y, -1);
    ragdoller.Stop();
    EXPECT_EQ(ragdoller.rootChildBody->velocity(), Vector3::Zero);
}

// While limp, the body can't be hit on its detailed colliders, but collides with its simple one.
TEST_F(AnimatorRagdollerTest, ShapesAndFrozenBonesFollowTheState) {
    // The fixture's figure has already run frames, whereas this one gets its additional shapes
    // before its first.
    Engine::Object& figure = MakeDummy(MakeDummyController());
    AnimatorRagdoller& own = figure.Need<AnimatorRagdoller>();
    Engine::Object& hipsObject = own.rootChildBody->object();
    auto& plain = hipsObject.Need<Engine::BoxCollider>();
    auto& mesh = hipsObject.Add<Engine::MeshCollider>();
    auto& extra = figure.MakeChild().Add<Engine::MeshCollider>();
    // Colliders listed here go against the other detailed one: they are on while it is limp and
    // off while it stands.
    own.extraMeshColliders = {&extra};
    auto& finger = own.head->MakeChild("finger").Add<Modules::FreezeTransform>();
    // The order is the simple collider, the detailed one, the additional one and the finger.
    // Upright, just the second is on; limp, it is the one that is off.
    const auto state = [&] {
        return std::vector<bool>{plain.enabled(), mesh.enabled(), extra.enabled(), finger.enabled()};
    };
    Pass(0.02);
    const std::vector<bool> upright = {false, true, false, false};
    EXPECT_EQ(state(), upright);
    own.setIsRagdolled(true);
    EXPECT_EQ(state(), (std::vector<bool>{true, false, true, true}));
    finger.place().setLocalPosition({1, 1, 1});
    Pass(0.02);
    EXPECT_EQ(finger.place().localPosition(), Vector3::Zero) << "a limp finger keeps its place on the hand";
    // A figure that goes back to its pool while limp must come out standing, so this ends the
    // ragdoll at once, without getting up.
    figure.Need<EventManager>().RaiseCached(nullptr, {});
    EXPECT_EQ(state(), upright);
    EXPECT_FALSE(own.isRagdolled());
    EXPECT_TRUE(own.rootChildBody->kinematic());
}

} // namespace
