// Tests beams, lightning and lasers.
#include "engine/physics/BoxCollider.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "framework/presentation/effects/beams/LaserBeam.h"
#include "framework/presentation/effects/beams/ProjectileCurve.h"
#include "framework/presentation/effects/beams/RandomizeBeam.h"
#include "framework/presentation/effects/beams/WaveBeam.h"
#include "tests/Allocations.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework::Effects;
using namespace Rehearsal;

namespace {

// Holds one object with a line, on which each test puts the beam it needs. The points are a
// reference to the line's own list, so they show the state after the latest frame without being
// fetched again.
class BeamTest : public testing::Test {
protected:
    // A beam that is 1 m to the side along its whole length.
    WaveBeam& MakeLevelBeam() {
        // The curve is 1 from end to end, so a point's offset shows directly what scale, fading or
        // gliding has done to it. At one point per metre, points[5] lies 5 m ahead.
        WaveBeam& beam = object.Add<WaveBeam>();
        beam.wave = Curve::Linear(0, 1, 1, 1);
        beam.length = 11;
        beam.resolution = 1;
        return beam;
    }

    // These three are initialized in the order of their declaration, and each needs the one before
    // it.
    Object& object = MakeAt({0, 100, 0});
    LineRenderer& line = object.Add<LineRenderer>();
    const std::vector<Vector3>& points = line.points();
};

// The hit point goes before the pivot until FreeHit, and without either the beam runs 50 m ahead.
// It has five vertices per metre: 250 for 50 m and 20 for 4 m. For 0.1 m that would be less than
// one, but two are kept so that there is still a line.
TEST_F(BeamTest, EndsAtItsHitPointElseAtItsPivotElseAhead) {
    auto& beam = object.Add<RandomizeBeam>();
    const auto expectEnd = [&](const Vector3& end, size_t vertices) {
        Frame(0.01);
        EXPECT_EQ(points.size(), vertices);
        EXPECT_EQ(points.front(), Vector3(0, 100, 0));
        EXPECT_EQ(points.back(), end);
    };
    expectEnd({0, 100, 50}, 250);
    beam.endPivot = &MakeAt({4, 100, 0});
    expectEnd({4, 100, 0}, 20);
    beam.SetHitPoint({0, 100.1f, 0});
    expectEnd({0, 100.1f, 0}, 2);
    beam.FreeHit();
    expectEnd({4, 100, 0}, 20);
    EXPECT_EQ(Logged(), Lines());
}

TEST_F(BeamTest, AJaggedOneKeepsWithinItsBoundsWithoutAllocating) {
    object.Add<RandomizeBeam>().lockEnd = false;
    // Lets the beam run for a while first, so that its lists have grown before allocations are
    // counted.
    Pass(0.25);
    float widest = 0;
    const size_t before = allocations();
    for (int frame = 0; frame < 20; ++frame) {
        Frame(0.03);
        for (size_t i = 2; i < points.size(); ++i) {
            widest = std::max(widest, std::abs(points[i].x));
            // Neighbours may differ by 0.1 and a point may be 0.2 off the axis; the rest is room
            // for rounding. The lower limit of 0.15 keeps a straight beam from passing.
            ASSERT_LE(std::abs(points[i].x - points[i - 1].x), 0.1001f);
        }
    }
    EXPECT_EQ(allocations(), before);
    EXPECT_GT(widest, 0.15f);
    EXPECT_LE(widest, 0.2001f);
}

TEST_F(BeamTest, GlidesFromShapeToShapeAndGrowsInPlace) {
    WaveBeam& beam = MakeLevelBeam();
    beam.updateInterval = 1;
    Frame();
    // The new scale is taken up at the next update, one second later. From there the point glides
    // from 1 to 3 within the interval of 1 s, so after half of it the offset is 2.
    beam.scale = 3;
    Frame(1);
    EXPECT_EQ(points[5], Vector3(1, 100, 5));
    Frame(0.5);
    EXPECT_EQ(points[5], Vector3(2, 100, 5));
    // Points that exist go on gliding from where they are, while the new ones start at their full
    // offset of 3, having no earlier shape.
    beam.length = 20;
    Frame();
    EXPECT_EQ(points[5], Vector3(2, 100, 5));
    EXPECT_EQ(points[15], Vector3(3, 100, 15));
}

TEST_F(BeamTest, BendsAcrossTheViewAndLessTowardsItsEnds) {
    // The camera looks along x and the beam runs along z, so across the view means up or down: the
    // offset of 1 now shows in y.
    MakeMainCamera().place().setEulerAngles({0, 90, 0});
    WaveBeam& beam = MakeLevelBeam();
    beam.fadeIn = 0.7f;
    beam.fadeOut = 0.5f;
    Frame();
    // The two fades may not overlap: with 0.7 taken by the first, 0.3 is left for the second. Over
    // points 0 to 10 the offset thus grows up to point 7 and shrinks after it, which gives 2/7 at
    // point 2 and 1/3 at point 9.
    EXPECT_FLOAT_EQ(beam.fadeOut, 0.3f);
    EXPECT_TRUE(Near(points[2], {0, 100 - 2 / 7.0f, 2}));
    EXPECT_TRUE(Near(points[7], {0, 99, 7}));
    EXPECT_TRUE(Near(points[9], {0, 100 - 1 / 3.0f, 9}));
}

TEST_F(BeamTest, AWaveTravels) {
    WaveBeam& beam = MakeLevelBeam();
    beam.wave = Curve::Linear(0, 0, 1, 1);
    beam.amplitude = 1 / 11.0f; // the whole curve fits once into the beam's length
    beam.updateInterval = 0;
    Frame(0.25);
    // Point 1 is a tenth of the way along the curve and the wave has moved by 0.25, which makes
    // 0.35. Point 9 gets to 0.9 + 0.25 = 1.15 and starts over at 0.15.
    EXPECT_NEAR(points[1].x, 0.35, 0.001);
    EXPECT_NEAR(points[9].x, 0.15, 0.001);
    // Going back and forth, 1.15 is folded to 0.85 instead. A noise of exactly 1 then doubles the
    // offset if it is relative and adds 1 if it isn't.
    beam.pingPong = beam.noise = true;
    beam.noiseFactor = {1, 1};
    Frame();
    EXPECT_NEAR(points[9].x, 0.85 * 2, 0.001);
    beam.relativeNoise = false;
    Frame();
    EXPECT_NEAR(points[9].x, 0.85 + 1, 0.001);
}

TEST_F(BeamTest, NothingIsSeenOfItsLastLife) {
    MakeLevelBeam();
    // The second round switches the object off and on at another height. Points left from the
    // first would draw a beam at the old place.
    for (const float height : {100.0f, 20.0f}) {
        object.setActive(false);
        object.place().setPosition({0, height, 0});
        object.setActive(true);
        EXPECT_TRUE(points.empty()) << "a picture may be drawn before its first step";
        Frame(0.01);
        ASSERT_EQ(points.size(), 11u);
        EXPECT_EQ(points[5], Vector3(1, height, 5));
    }
}

TEST_F(BeamTest, LeavesTheGamesChanceAlone) {
    object.Add<RandomizeBeam>().offTime = 0.1f;
    EXPECT_FALSE(DrawsByChance([] { Pass(1); }));
}

TEST_F(BeamTest, Blinks) {
    WaveBeam& beam = MakeLevelBeam();
    beam.offTime = 0.25f;
    beam.minOffInterval = 0.5f;
    std::string seen;
    for (int i = 0; i < 9; ++i) {
        Frame(0.125);
        seen += line.enabled() ? '#' : '.';
    }
    // Each sign is 0.125 s: two dark ones make up offTime, and the four lit ones are the 0.5 s
    // until the next gap.
    EXPECT_EQ(seen, "..####..#");
}

TEST_F(BeamTest, ALaserShowsItsBeamsOnceItKnowsHowFarTheyReach) {
    Object& gun = MakeAt({0, 5, 0});
    object.setParent(&gun);
    const WaveBeam& beam = MakeLevelBeam();
    auto& laser = gun.Add<LaserBeam>();
    Object& spark = Object::Make();
    laser.endEffect = &spark;
    MakeAt({0, 5, 3}).Add<BoxCollider>().setTrigger(true);
    MakeAt({0, 5, 8}).Add<BoxCollider>();
    Frame();
    // The beam's object stays hidden until the laser has found its length; otherwise it would
    // flash up at a wrong one.
    EXPECT_FALSE(object.active() || spark.active());
    Pass(0.125);
    EXPECT_EQ(spark.timesSwitchedOff(), 1u) << "without a hit it never shows";
    EXPECT_EQ(points.back(), Vector3(0, 5, 50));

    laser.collision = true;
    Pass(0.125);
    // The trigger at z = 3 doesn't stop the beam. The box at z = 8 does, with its near side at
    // 7.5.
    EXPECT_NEAR(beam.length, 7.5, 0.001);
    EXPECT_TRUE(spark.active());
    // The spark faces back towards the gun: one metre along its forward direction leads from 7.5
    // to 6.5.
    EXPECT_TRUE(Near(spark.place().position() + spark.place().forward(), {0, 5, 6.5f}));
    // The box is now out of reach, so the beam ends at 6 in the open and the spark goes out.
    laser.maxLength = 6;
    Pass(0.125);
    EXPECT_FALSE(spark.active());
    EXPECT_EQ(points.back(), Vector3(0, 5, 6));

    // The known length doesn't outlast being switched off, so the beam is hidden again until it is
    // measured anew.
    gun.setActive(false);
    gun.setActive(true);
    EXPECT_FALSE(object.active());
}

TEST_F(BeamTest, AnArcIsTheSameInTheWorldAndInItsOwnSpace) {
    auto& arc = object.Add<ProjectileCurve>();
    for (const bool inWorld : {true, false}) {
        line.inWorld = inWorld;
        // In its own space the line holds local points, which are converted so that the same
        // numbers hold for both rounds.
        const auto point = [&](size_t i) { return inWorld ? points[i] : object.place().PointToWorld(points[i]); };
        // The direction (4, 3, 0) is normalized, so a speed of 10 gives 8 sideways and 6 up.
        // Twenty points over 2 s are 0.1 s apart; point 10, after 1 s, has x = 8 and y = 101 + 6 -
        // 5 = 102, with the start offset of 1 included.
        arc.Simulate({4, 3, 0}, Vector3::Up, 10, -10, 2);
        ASSERT_EQ(points.size(), 20u);
        EXPECT_TRUE(Near(point(10), {8, 102, 0}));
        EXPECT_NEAR(point(19).x, 8 * 1.9, 0.001);
        // Here 40 is the width of the arc: point 10 is halfway, 20 towards -x, and at 45 degrees
        // the top is a quarter of the width, 10 above the start.
        arc.Simulate(-90, 45, Vector3::Zero, 40, -10, 0); // until it returns to its start height
        EXPECT_TRUE(Near(point(10), {-20, 110, 0}));
        // Without gravity the arc would not come down again, so the points stay at the start.
        arc.Simulate(0, 45, Vector3::Zero, 40, 0, 0);
        EXPECT_TRUE(Near(point(10), {0, 100, 0}));
    }
}

TEST_F(BeamTest, WithoutALineThereIsOneComplaint) {
    auto& arc = Object::Make().Add<ProjectileCurve>();
    Frame();
    // Neither the frame before nor this call may repeat the complaint.
    arc.Simulate(0, 45, Vector3::Zero, 40, -10, 0);
    EXPECT_TRUE(LoggedOnce("LineRenderer"));
    Object::Make().Add<WaveBeam>();
    Pass(0.125);
    EXPECT_TRUE(LoggedOnce("LineRenderer"));
}

} // namespace
