// Tests the effects that move things: ropes, waves, circles and jumps.
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/effects/motion/MoveAround.h"
#include "framework/presentation/effects/motion/SwingRope.h"
#include "framework/presentation/effects/motion/ThrowUp.h"
#include "tests/Allocations.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Dynamics;
using namespace Rehearsal;

namespace {

// Hangs a load on an anchor by a rope with its default values. The rope draws itself with the line
// on its own object and moves the load, so both the points and the load's place can be checked.
class SwingRopeTest : public testing::Test {
protected:
    SwingRopeTest() {
        line.setMaterial(Assets::Create<Material>());
        rope.topConnected = &anchor;
        rope.hangingSpot = &load;
    }

    // The rope is added to the line's object, so line has to be declared before it.
    Object& anchor = MakeAt({0, 10, 0});
    Object& load = Object::Make();
    LineRenderer& line = Object::Make().Add<LineRenderer>();
    SwingRope& rope = line.object().Add<SwingRope>();
};

TEST_F(SwingRopeTest, HangsInSectionsAndTrailsBehindItsAnchor) {
    Frame();
    // The points run from the load up to the anchor: 3 m of rope in sections of 1 m make four.
    EXPECT_EQ(line.points(), (std::vector<Vector3>{{0, 7, 0}, {0, 8, 0}, {0, 9, 0}, {0, 10, 0}}));
    // The texture is repeated by length, ten times per metre.
    EXPECT_EQ(line.material()->textureScale(), Vector2(30, 1));
    // Fractions count from the anchor downwards, the other way round from the points, and are
    // limited to 0 to 1: -1 gives the top and 2 the lower end.
    for (const auto& [fraction, y] : {std::pair{-1.0f, 10.0f}, {0.5f, 8.5f}, {1.0f, 7.0f}, {2.0f, 7.0f}}) {
        EXPECT_EQ(rope.GetPosition(fraction), Vector3(0, y, 0));
    }
    for (int i = 0; i < 64; ++i) {
        anchor.place().Move({0.1f, 0, 0});
        Frame(1.0 / 64);
    }
    // The anchor has moved 64 * 0.1 = 6.4 m while the load lags by almost a metre or more. The
    // rope must not stretch meanwhile, and the load points along the lowest section.
    EXPECT_LT(load.place().position().x, 5.5f);
    EXPECT_LT(Vector3::Distance(load.place().position(), anchor.place().position()), 3.001f);
    EXPECT_TRUE(Near(load.place().forward(), (line.points()[1] - line.points()[0]).normalized()));
    const size_t before = allocations();
    Pass(3);
    EXPECT_EQ(allocations(), before);
    EXPECT_TRUE(Near(load.place().position(), {6.4f, 7, 0}));
}

TEST_F(SwingRopeTest, IsAsLongAsItShouldBeHoweverItGotThere) {
    rope.ropeLength = 0;
    for (const float length : {7.5f, 2.1f, 4.0f, 0.1f}) {
        // MoveTowards ends exactly on the target, so comparing floats for equality does end the
        // loop. The way leads through growing and shrinking, which adds and removes sections at
        // small steps of 0.07 m.
        while (rope.ropeLength != length) {
            rope.ropeLength = Math::MoveTowards(rope.ropeLength, length, 0.07f);
            Frame(1.0 / 64);
            // While the length changes the load may bounce by up to 0.3 m; after 2 s of rest it
            // must hang where the length says.
            ASSERT_NEAR(load.place().position().y, 10 - rope.ropeLength, 0.3);
        }
        Pass(2);
        EXPECT_NEAR(load.place().position().y, 10 - length, 0.001);
        EXPECT_NEAR(rope.GetPosition(0.9f).y, 10 - 0.9f * length, 0.001);
    }
    // A section length of zero can't divide the rope, yet the load has to hang at 10 - 2 = 8
    // without any message.
    rope.sectionLength = 0;
    rope.ropeLength = 2;
    Pass(0.125);
    EXPECT_NEAR(load.place().position().y, 8, 0.01);
    EXPECT_EQ(Logged(), Lines());
}

// The rope must start anew below its anchor. If it kept its old points, it would be flung across
// the 40 m in the first frame.
TEST_F(SwingRopeTest, HangsStraightWhereverItIsSwitchedOnAgain) {
    Pass(0.125);
    line.object().setActive(false);
    anchor.place().setPosition({40, 10, 0});
    line.object().setActive(true);
    EXPECT_TRUE(line.points().empty()) << "a picture may be drawn before its first step";
    Frame(1.0 / 64);
    EXPECT_EQ(line.points(), (std::vector<Vector3>{{40, 7, 0}, {40, 8, 0}, {40, 9, 0}, {40, 10, 0}}));
}

TEST_F(SwingRopeTest, AWaveSwaysItsSectionAndThoseBelow) {
    rope.waves.emplace_back().SetDefault();
    // Nodes are counted from the anchor, points from the load: with four points, node 2 is
    // points()[1]. The point above it, points()[2], therefore stays at rest.
    rope.waves[0].nodeIndex = 2;
    Pass(5.375);
    EXPECT_EQ(line.points()[2], Vector3(0, 9, 0));
    EXPECT_GT(line.points()[1].x, 0.1f);
    EXPECT_GT(line.points()[0].x, 0.05f);
    Pass(0.5);
    EXPECT_LT(line.points()[1].x, -0.1f);
    // At a weight of zero the wave stops pushing, and the rope has to come to rest by its own
    // damping.
    rope.waveWeight = 0;
    Pass(5);
    EXPECT_TRUE(Near(line.points()[1], {0, 8, 0}));
}

TEST(MoveAround, CirclesOnceItIsToldTo) {
    auto& mover = MakeAt({10, 1, 0}).Add<MoveAround>([](MoveAround& made) {
        made.radius = 2;
        made.resolution = 4;
        made.startTime = 13.125f;
    });
    const auto expectAt = [&](double seconds, const Vector3& position) {
        Pass(seconds);
        EXPECT_TRUE(Near(mover.place().position(), position));
    };
    // Until it is told to move it waits at the first corner, in front of its centre. Four corners
    // make the circle a square, and a turn takes 5 s, so 1.25 s lead to the next corner.
    expectAt(1, {10, 1, 2});
    mover.Move();
    expectAt(1.25, {12, 1, 0});
    // These 4.375 s are 3.5 corners, which ends halfway between (10, 1, 2) and (12, 1, 0): the way
    // between corners is straight.
    expectAt(4.375, {11, 1, 1});
    // Whole turns have been taken off the start time: 13.125 - 2 * 5 = 3.125.
    EXPECT_EQ(mover.startTime, 3.125f);
    // It now goes on from the start time: 3.125 + 0.625 = 3.75 s are three corners of 1.25 s.
    mover.ResetTime();
    expectAt(0.625, {8, 1, 0});
    // Without a period there is no speed to go by, so it stays where it is.
    mover.period = 0;
    expectAt(1, {8, 1, 0});
}

TEST(MoveAround, TakesOddValuesAtItsCreation) {
    const auto make = [](int resolution, float period) -> MoveAround& {
        return Object::Make().Add<MoveAround>([=](MoveAround& made) {
            made.resolution = resolution;
            made.period = period;
            made.startTime = 10;
            made.isMoving = true;
        });
    };
    // A start time equal to the period is left as it is: 10 becomes 5 and not 0.
    EXPECT_EQ(make(16, 5).startTime, 5);
    // With a period of 0 no whole turns can be taken off, and the creation must still come to an
    // end. The one complaint below is due to the resolution of 2.
    make(16, 0);
    make(2, 5);
    Pass(0.125);
    EXPECT_TRUE(LoggedOnce("Invalid resolution - must be at least 3"));
}

TEST(ThrowUp, RisesLandsAndGoesAgainAtDeath) {
    Object& barrel = MakeAt({3, 2, 0});
    EventManager& events = barrel.Add<EventManager>();
    auto& toss = barrel.Add<ThrowUp>();
    Pass(0.5);
    EXPECT_EQ(barrel.place().position(), Vector3(3, 3.25f, 0));
    Global::isGamePaused = true;
    // The second spent in the pause doesn't count. Afterwards 0.5 + 0.625 s of flight are enough
    // to land, and the component then switches itself off.
    Pass(1);
    EXPECT_EQ(barrel.place().position().y, 3.25f);
    // The flag is static and would otherwise hold up the rest of this test and those after it.
    Global::isGamePaused = false;
    Pass(0.625);
    EXPECT_FALSE(toss.enabled());
    // Dying throws the barrel again just if simulateOnDie is set, even though the component is off
    // by then. The second throw starts at the old height of 2 and is at 3.25 after 0.5 s, like the
    // first.
    for (const bool onDie : {false, true}) {
        toss.simulateOnDie = onDie;
        events.RaiseDie(nullptr);
        Pass(0.5);
        EXPECT_EQ(barrel.place().position().y, onDie ? 3.25f : 2);
    }
}

} // namespace
