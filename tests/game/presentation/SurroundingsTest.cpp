// Tests the weather and the surroundings of a scene.
#include "engine/canvas/Image.h"
#include "engine/picture/Light.h"
#include "engine/picture/WindZone.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/effects/rain/RainController.h"
#include "game/presentation/surroundings/Backdrops.h"
#include "game/presentation/surroundings/Weather.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Rehearsal;
using Olvex::Framework::Effects::RainController;

namespace {

// Builds small scenes in code, lets time pass and reads back what the components did to particles,
// lights and materials. The snow tests share this fixture: its constructor opens a scene through
// Build, which can run again for a new scene and then points snow at the new controller. The sky
// material belongs to the fixture and so outlives a scene. Weather chosen by chance is counted
// over many scenes and compared with a wide tolerance.
class SnowTest : public testing::Test {
protected:
    SnowTest() {
        Open([this] { Build(); });
    }

    void Build() {
        Object& object = MakeAt({}, {0, 30, 0});
        snow = &object.Add<SnowController>();
        snow->particle = &object.MakeChild().Add<ParticleSystem>();
        snow->sunLight = &Object::Make().Add<Light>();
        snow->skyMaterial = sky;
        snow->endSkyColor = Color::Grey;
        snow->fogImage = &Object::Make().Add<Image>();
        snow->wind = &object.MakeChild().Add<WindZone>();
        object.Add<SnowWeather>().controller = snow;
    }

    const Ref<Material> sky = Assets::Create<Material>();
    SnowController* snow = nullptr;
};

TEST_F(SnowTest, AllFollowsTheWeight) {
    struct Row {
        float set, weight, lifeTime, rate, speed, size, slowest, fastest, fog, sun, wind;
    };
    // The rows are the lower end, the middle and the upper end; -2 and 1.7 are held to 0 and 1.
    // Between the ends the values are linear: at 0.5 the rate is 10 + 0.5 * 40 = 30 and the wind 1
    // + 0.5 * 39 = 20.5.
    for (const Row& row : {Row{-2, 0, 10, 10, 1, 1, -0.5f, 0.5f, 0, 1, 1},
                           {0.5f, 0.5f, 7.5f, 30, 3, 1.5f, 0, 1.75f, 0.175f, 0.85f, 20.5f},
                           {1.7f, 1, 5, 50, 5, 2, 0.5f, 3, 0.35f, 0.7f, 40}}) {
        snow->setWeight(row.set);
        const ParticleSystem& flakes = *snow->particle;
        EXPECT_EQ(snow->weight(), row.weight);
        EXPECT_FLOAT_EQ(flakes.lifeTime.min, row.lifeTime);
        EXPECT_FLOAT_EQ(flakes.rate, row.rate);
        EXPECT_FLOAT_EQ(flakes.speed.max, row.speed);
        EXPECT_FLOAT_EQ(flakes.sizeFactor, row.size);
        EXPECT_FLOAT_EQ(flakes.driftMin.x, row.slowest);
        EXPECT_FLOAT_EQ(flakes.driftMax.x, row.fastest);
        EXPECT_FLOAT_EQ(snow->fogImage->color().a, row.fog);
        EXPECT_FLOAT_EQ(snow->sunLight->intensity, row.sun);
        EXPECT_FLOAT_EQ(snow->wind->strength, row.wind);
        EXPECT_EQ(sky->color("_Tint"), Color::Lerp(Color::White, Color::Grey, row.weight));
    }
    // The object's heading of 30 degrees plus a right angle.
    EXPECT_NEAR(snow->wind->place().eulerAngles().y, 120, 0.01);

    Open([] {}); // leaves the scene; the sky's material still exists
    EXPECT_EQ(sky->color("_Tint"), Color::White);
}

TEST_F(SnowTest, TheWeatherChangesOnceAndLeavesTheGamesChanceAlone) {
    int snowy = 0, changed = 0;
    EXPECT_FALSE(DrawsByChance([&] {
        for (int scene = 0; scene < 60; ++scene) {
            Open([this] { Build(); });
            Frame(0.01);
            const float first = snow->weight();
            snowy += first > 0;
            // The change must be over within these nine seconds, since the next wait has to find
            // exactly the same weight.
            Pass(9);
            const float second = snow->weight();
            changed += second != first;
            // Light snow such as 0.2 must grow to at least 0.8, and heavy snow such as 0.9 must
            // fall to 0.3 or less.
            EXPECT_TRUE(second >= 0.8f || first <= 0.01f || first >= 0.3f) << first << ", then " << second;
            EXPECT_TRUE(second <= 0.3f || first <= 0.7f) << first << ", then " << second;
            Pass(9);
            EXPECT_EQ(snow->weight(), second);
        }
    }));
    EXPECT_NEAR(snowy, 12, 9);
    EXPECT_EQ(changed, 60);
}

TEST(SnowCameraStick, StaysUprightBeforeTheCamera) {
    Camera& camera = Rehearsal::MakeMainCamera({1, 5, 0});
    camera.place().setEulerAngles({60, 90, 0});
    auto& stick = Object::Make().Add<SnowCameraStick>();
    stick.cameraffset = {1, 2, 4};
    Frame();
    // At a heading of 90 degrees x points forward and -z to the right. The camera's forward vector
    // loses its height but is not stretched again: at a pitch of 60 its x is 0.5, so the depth of
    // 4 adds 2, and x is 1 + 2 = 3.
    EXPECT_TRUE(Near(stick.place().position(), {3, 7, -1}));
    EXPECT_TRUE(Near(stick.place().eulerAngles(), {0, 90, 0}, 0.01f));
}

TEST(RainStart, ItRainsInThreeScenesOfTen) {
    int rainy = 0;
    for (int scene = 0; scene < 200; ++scene) {
        Open([] {
            Object& object = Object::Make();
            object.Add<Olvex::Framework::Fading>();
            object.Add<RainController>();
            object.Add<RainStart>();
        });
        Frame();
        rainy += RainController::instance()->isRaining();
    }
    // Accepts 35 to 85 rainy scenes, almost four standard deviations to either side.
    EXPECT_NEAR(rainy, 60, 25);
}

TEST(Backdrops, TurnWithTheCameraAndTheLight) {
    Camera& camera = Rehearsal::MakeMainCamera({3, 4, 0});
    auto& rotator = MakeAt({}, {0, 350, 0}).Add<SkyRotator>();
    rotator.material = Assets::Create<Material>();
    auto& tree = Object::Make().Add<BillboardTree>();
    tree.vertical = true;
    auto& bird = Object::Make().Add<BillboardTree>();

    const Ref<Material> shared = Assets::Create<Material>();
    auto& line = Object::Make().Add<LineRenderer>();
    line.setMaterial(shared);
    auto& lit = line.object().Add<ShaderLightDir>();
    lit.renderer = &line;
    lit.light = &MakeAt({}, {90, 0, 0});
    Frame();
    EXPECT_FALSE(rotator.material->Has("_Rotation"));
    rotator.place().setEulerAngles({0, 10, 0});
    Frame();
    // From 350 to 10 is a turn of 20 degrees across zero, not of -340; -2 is a tenth of it with
    // the sign reversed.
    EXPECT_NEAR(rotator.material->number("_Rotation"), -2, 0.001);
    EXPECT_TRUE(Near(tree.place().forward(), {1, 0, 0}));
    // The bird looks straight at the camera, (3, 4, 0) / 5, while the vertical tree ignores the
    // height.
    EXPECT_TRUE(Near(bird.place().forward(), {0.6f, 0.8f, 0}));
    EXPECT_TRUE(Near(line.material()->vector("_LightDir").xyz(), Vector3::Down));
    EXPECT_FALSE(shared->Has("_LightDir"));
    camera.object().Destroy();
    Frame();
    // Runs wholly without the camera, even if Destroy takes effect at the end of the frame before.
    Frame();
    EXPECT_EQ(Logged(), Lines());
}

} // namespace
