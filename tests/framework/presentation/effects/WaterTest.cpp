// Tests the surface of water and its waves.
#include "engine/base/Errors.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/effects/water/Water2D.h"
#include "framework/presentation/effects/water/Water2DRenderer.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Effects;
using namespace Rehearsal;

namespace {

// Checks the height of a water surface, made of a travelling wave and of splashes that are rows of
// springs. Fill makes the water and runs one short frame, after which three idle splashes are
// ready. MakeSplash pushes a spring, time spreads the movement, and GetHeight gives the sum that
// the strip renderer writes into its mesh. The last test turns the camera away to see that the
// strip then rests.
class WaterTest : public testing::Test {
protected:
    Water2D& Fill() {
        auto& water = Object::Make("Water").Add<Water2D>();
        Frame(1 / 60.0);
        return water;
    }
};

TEST_F(WaterTest, TheWaveTravelsAndShowsAtHalfItsHeight) {
    Water2D& water = Fill();
    float highest = 0;
    for (float x = -3; x < 3; x += 0.05f) {
        EXPECT_FLOAT_EQ(water.GetHeight(x), water.GetWaveHeight(x) / 2);
        EXPECT_NEAR(water.GetWaveHeight(x), water.GetWaveHeight(x + water.waveLength), 1e-4);
        highest = std::max(highest, water.GetWaveHeight(x));
    }
    // Steps of 0.05 pass within 0.025 of the crest but may miss its very top, hence the tolerance.
    EXPECT_NEAR(highest, water.amplitude, 0.001);
    const float before = water.GetWaveHeight(1);
    Frame(1);
    // A positive speed carries the wave towards smaller x: what stood at 1 is found at 1 - speed a
    // second later.
    EXPECT_NEAR(water.GetWaveHeight(1 - water.speed), before, 1e-4);

    water.waveVertexCount = 5;
    Frame(1);
    EXPECT_EQ(water.waveVertexCount, 10);
    EXPECT_EQ(Logged(), Lines());
}

TEST_F(WaterTest, SplashesWidenWhileTheyMoveAndNewOnesTakeIdleSprings) {
    Water2D& water = Fill();
    ASSERT_EQ(water.splashes().size(), 3u);
    // This reference is read only before a fourth splash is made; later checks ask splashes()
    // again.
    const Water2D::Splash& first = water.splashes()[0];
    water.MakeSplash(3, -1);
    EXPECT_EQ(std::tuple(first.leftX(), first.rightX(), first.vertices().size()), std::tuple(-2.0f, 8.0f, 200u));
    water.MakeSplash(10, -1);
    EXPECT_EQ(water.splashes()[1].leftX(), 5);
    water.MakeSplash(7, -1);
    // 7 lies within the first splash, from -2 to 8, which therefore grows to reach 7 + 5 = 12. Its
    // springs stand 10 / 199 apart, and four more units hold 79 whole steps, so 200 becomes 279.
    EXPECT_EQ(std::tuple(first.leftX(), first.rightX(), first.vertices().size()), std::tuple(-2.0f, 12.0f, 279u));
    water.MakeSplash(-30, 1);
    // The third idle splash went to -30, so this one needs a fourth, which is dropped again once
    // the water is calm.
    water.MakeSplash(40, 1);
    EXPECT_EQ(water.splashes().size(), 4u);

    Pass(5.25); // until all have come to rest
    EXPECT_EQ(water.splashes().size(), 3u);
    for (const Water2D::Splash& splash : water.splashes()) EXPECT_FALSE(splash.isEnable());
    water.MakeSplash(3, -1);
    // A splash that is taken again starts at its normal width and not at the widened 279.
    EXPECT_EQ(water.splashes()[0].vertices().size(), 200u);
}

TEST_F(WaterTest, AnImpulseMovesTheNearestSpring) {
    auto& water = Object::Make("Water").Add<Water2D>();
    water.splashVertexCount = 5;
    water.MakeSplash(0, 1);
    // Five springs over ten units stand at -5, -2.5, 0, 2.5 and 5, so index 2 is the one at 0. No
    // frame has run, so the speed is still the whole impulse.
    EXPECT_EQ(water.splashes()[0].vertices()[2].speed, 1);
}

TEST_F(WaterTest, ADipSpreadsToBothSidesAndCalmsDown) {
    Water2D& water = Fill();
    // Without the wave, GetHeight shows the splash alone.
    water.amplitude = 0;
    water.MakeSplash(0, -10);
    Pass(0.125);
    const float dip = water.GetHeight(0);
    EXPECT_LT(dip, -0.1f);
    EXPECT_NEAR(water.GetHeight(3), 0, 0.01);
    float farthest = 0;
    for (int i = 0; i < 32; ++i) {
        Pass(0.0625);
        EXPECT_NEAR(water.GetHeight(2), water.GetHeight(-2), 0.05);
        farthest = std::max(farthest, std::abs(water.GetHeight(3)));
    }
    EXPECT_GT(farthest, 0.02f);
    // The dip is negative, so -dip / 3 is a positive limit: after two more seconds less than a
    // third of it may be left.
    EXPECT_LT(std::abs(water.GetHeight(0)), -dip / 3);

    Global::isGamePaused = true;
    const float held = water.GetHeight(0);
    Pass(0.5);
    EXPECT_EQ(water.GetHeight(0), held);
    // The flag is static, so it would hold back the rest of the test as well.
    Global::isGamePaused = false;

    water.splashVertexCount = 2;
    for (int i = 0; i < 2; ++i) water.MakeSplash(30.0f * static_cast<float>(i + 1), 1);
    // The splashes at 0, 30 and 60 use up the three that were ready; 90 needs a new one, and two
    // springs are too few for that.
    EXPECT_THROW(water.MakeSplash(90, 1), ArgumentError);
}

TEST_F(WaterTest, TheStripFollowsTheSurfaceWhileItIsSeen) {
    Camera& camera = Rehearsal::MakeMainCamera({0, 0, -10});
    Object& object = MakeAt({0, 0, 0});
    auto& bubbles = object.MakeChild().Add<ParticleSystem>();
    auto& strip = object.Add<Water2DRenderer>();
    strip.water = &object.Add<Water2D>();
    strip.vertexCount = 21;
    // Noise would move the vertices away from GetHeight, with which they are compared below.
    strip.noise = 0;
    strip.uSpeed = 1;
    Frame(0.25);
    const Mesh& mesh = *object.Need<MeshRenderer>().mesh();
    ASSERT_EQ(mesh.vertices().size(), 63u);
    // Each of the 20 gaps between columns has two quads, one above the other: 2 * 2 triangles * 3
    // corners = 12.
    EXPECT_EQ(mesh.triangles().size(), 20u * 12u);
    EXPECT_EQ(mesh.vertices()[0], Vector3(-10, 1, 0));
    EXPECT_EQ(mesh.uvs()[62], Vector2(1, 0));
    EXPECT_TRUE(bubbles.emitting);

    Frame(0.25);
    for (size_t column = 0; column < 21; ++column) {
        const float height = strip.water->GetHeight(static_cast<float>(column) - 10);
        EXPECT_NEAR(mesh.vertices()[column * 3].y, 1 + height, 1e-5);
        EXPECT_NEAR(mesh.vertices()[column * 3 + 1].y, 0.9f + height, 1e-5);
        EXPECT_EQ(mesh.vertices()[column * 3 + 2].y, 0);
    }
    Frame(0.25);
    EXPECT_FLOAT_EQ(mesh.uvs()[0].x, 0.25f);

    camera.place().setEulerAngles({0, 180, 0});
    Frame(0.25);
    // The version is read after one frame with the camera turned, so that the strip has already
    // noticed it is out of sight.
    const uint32_t version = mesh.version();
    Frame(0.25);
    EXPECT_EQ(mesh.version(), version);
    EXPECT_FALSE(bubbles.emitting);
    camera.place().setEulerAngles({});
    Frame(0.25);
    Frame(0.25);
    EXPECT_GT(mesh.version(), version);
}

} // namespace
