// Tests rain and thunderstorms.
#include "engine/developer/DeveloperScreen.h"
#include "engine/developer/DeveloperShape.h"
#include "engine/picture/Light.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/effects/rain/RainController.h"
#include "framework/presentation/effects/rain/RainLight.h"
#include "framework/presentation/effects/rain/RainScreen.h"
#include "framework/presentation/effects/rain/SpecularController.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Effects;
using namespace Rehearsal;

namespace {

// Plays rain and lightning in a small scene and checks that drops, sound, shine and light change
// together and go back to where they were. Build wires a RainController to the particles, the sun,
// the shine and a RainLight, while the materials belong to the fixture and outlive the scene. Each
// test starts the rain, lets time pass and reads the values that the components wrote. AwaitBolt
// steps time forward until the lightning's particles show a flash, since the moment of a flash
// varies.
class RainTest : public testing::Test {
protected:
    RainTest() {
        // Red is neither the dry black nor the wet white, so the black seen after the first frame
        // must have been written by the controller.
        road->setColor("_SpecColor", Color::Red);
        sky->setNumber("_Exposure", 1);
        Open([this] { Build(); });
        Frame();
    }

    void Build() {
        Object::Make().Add<LineRenderer>().setMaterials({road, cloth});
        Object& weather = Object::Make();
        rain = &weather.Add<RainController>();
        rain->sceneLight = sun = &Object::Make().Add<Light>();
        rain->particle = &weather.MakeChild().Add<ParticleSystem>();
        rain->specular = &weather.Add<SpecularController>();
        rain->specular->defaultColor = Color::Black;
        rain->rainSpecular = Color::White;
        weather.Add<Fading>().fadeInTime = 1.9f;
        patter = &weather.Add<SoundSource>();
        patter->setClip(Assets::Create<SoundClip>(600.0));

        Object& storm = weather.MakeChild();
        storm.Add<SoundSource>();
        rain->rainLight = lightning = &storm.Add<RainLight>();
        lightning->lightColor = Color::Blue;
        lightning->panoramicSky = sky;
        // The curve falls from 1 to 0 within a second, so half a second into a flash it stands at
        // 0.5.
        lightning->curves = {Curve::Linear(0, 1, 1, 0)};
        lightning->sounds = {Assets::Create<SoundClip>(600.0)};
        lightning->lightingParticle = &storm.Add<ParticleSystem>();
    }

    // The seconds until a flash of lightning appears.
    double AwaitBolt() {
        // Particles of the previous flash would end the loop at once and give 0 seconds.
        lightning->lightingParticle->Clear();
        double seconds = 0;
        // The limit of 100 seconds makes a missing flash fail a check instead of looping forever.
        for (; lightning->lightingParticle->particles().empty() && seconds < 100; seconds += 0.125) Frame(0.125);
        return seconds;
    }

    const Ref<Material> road = Assets::Create<Material>();
    const Ref<Material> cloth = Assets::Create<Material>();
    const Ref<Material> sky = Assets::Create<Material>();
    RainController* rain = nullptr;
    RainLight* lightning = nullptr;
    SoundSource* patter = nullptr;
    Light* sun = nullptr;
};

TEST_F(RainTest, DropsSoundAndShineComeAndGoTogether) {
    EXPECT_FALSE(rain->particle->running() || patter->playing() || lightning->running());
    EXPECT_EQ(road->color("_SpecColor"), Color::Black);
    rain->StartRain();
    Pass(1);
    rain->StartRain(); // no effect while it rains
    EXPECT_FLOAT_EQ(rain->particle->rate, 150);
    EXPECT_EQ(road->color("_SpecColor"), Color::Grey);
    // After one of 1.9 seconds the fade has reached 0.526; with a full volume of 0.5 that gives
    // 0.263.
    EXPECT_NEAR(patter->volume, 0.26, 0.01);
    Pass(1.5);
    EXPECT_EQ(rain->particle->rate, 300);
    EXPECT_FALSE(rain->particle->particles().empty());
    EXPECT_FALSE(cloth->Has("_SpecColor"));
    Object::Make().Add<Global>().settings().fxVolume = 0.5f;
    Frame();
    // The effects volume of 0.5 halves the full 0.5, and a change of the setting is heard while
    // the rain is already falling.
    EXPECT_EQ(patter->volume, 0.25f);

    rain->StopRain();
    Pass(1);
    EXPECT_NEAR(rain->particle->rate, 157, 1);
    EXPECT_TRUE(patter->playing());
    Pass(1.25);
    EXPECT_FALSE(rain->particle->running() || patter->playing() || lightning->running());
    EXPECT_EQ(road->color("_SpecColor"), Color::Black);
    EXPECT_EQ(Logged(), Lines());
}

TEST_F(RainTest, ThunderFollowsTheFlash) {
    rain->StartRain();
    EXPECT_NEAR(AwaitBolt(), 24, 6.2);
    Pass(0.5);
    // Halfway through the curve the sun has gained half of what the flash adds: 1.5 on its
    // intensity of 1. Its colour is likewise halfway from white to blue, and the sky's exposure
    // has risen by 0.5.
    EXPECT_FLOAT_EQ(sun->intensity, 2.5f);
    EXPECT_EQ(sun->color, Color(0.5f, 0.5f, 1));
    EXPECT_FLOAT_EQ(sky->number("_Exposure"), 1.5f);
    Pass(1.25);
    EXPECT_EQ(sun->intensity, 1);
    EXPECT_EQ(sun->color, Color::White);
    EXPECT_EQ(Sound::oneShots().size(), 0u);
    Pass(0.5);
    EXPECT_EQ(Sound::oneShots().size(), 1u);

    // Without a curve there is no light to play, but the particles and the thunder must still
    // come. The thunder is then due within 1.25 seconds, while after the one-second curve it was
    // still silent at 1.75.
    lightning->curves.clear();
    EXPECT_LT(AwaitBolt(), 31);
    Pass(1.25);
    EXPECT_EQ(Sound::oneShots().size(), 2u);
    EXPECT_EQ(Logged(), Lines());
}

TEST_F(RainTest, AStormLeavesTheGamesChanceAlone) {
    lightning->interval = 4;
    // With two curves and two sounds the storm has to choose, which is where it could draw from
    // the game's random numbers.
    lightning->curves.push_back(lightning->curves[0]);
    lightning->sounds.push_back(lightning->sounds[0]);
    EXPECT_FALSE(DrawsByChance([this] {
        rain->StartRain();
        Pass(7);
    }));
    // Had no thunder come within the seven seconds, the check above would prove little.
    EXPECT_FALSE(Sound::oneShots().empty());
}

TEST_F(RainTest, AStormLeavesNothingBehind) {
    lightning->interval = 0.5f; // short enough for overlapping flashes
    rain->StartRain();
    Pass(3);
    AwaitBolt();
    Frame(0.125);
    EXPECT_GT(sun->intensity, 3);
    rain->StopRain();
    // No frame runs in between, so StopRain itself must put the light back. It has to return to 1,
    // the value before the overlapping flashes, and not to one read during a flash.
    EXPECT_EQ(sun->intensity, 1);
    // With this interval no new flash comes within the next five seconds, so a sound counted there
    // could only be left from the first rain.
    lightning->interval = 30;
    rain->StartRain();
    Pass(5);
    EXPECT_EQ(Sound::oneShots().size(), 0u);

    AwaitBolt();
    Frame(0.125);
    // The new scene removes the old one in the middle of a flash. The materials live on in the
    // fixture and must have their dry values again, while the pointers to the old components may
    // no longer be used.
    Open([] {});
    EXPECT_EQ(sky->number("_Exposure"), 1);
    EXPECT_EQ(road->color("_SpecColor"), Color::Black);
    EXPECT_EQ(RainController::instance(), nullptr);
}

TEST(RainScreen, TilesCoverTheScreenScrollWithoutEndAndTurnOnTheSpot) {
    auto& screen = Object::Make().Add<RainScreen>();
    screen.rainTexture = Assets::Create<Texture>(2, 2);
    screen.useRotation = true;
    screen.rotation = 90;
    Frame(3.5);
    const std::vector<DeveloperShape>& tiles = DeveloperScreen::shapes();
    ASSERT_EQ(tiles.size(), 9u * 6u);
    EXPECT_EQ(tiles[0].place.size(), Vector2(300, 300));
    EXPECT_TRUE(Near(Vector3(tiles[0].place.center()), {-50, -250, 0}));
    const Vector3 last(tiles.back().place.center());
    // Nine columns of 300 lead from -50 to 2350, and six rows from -250 to 1250.
    EXPECT_TRUE(Near(last, {2350, 1250, 0}));
    // A point one to the right of the centre lands one further along y, which shows a quarter turn
    // about the tile's own centre.
    EXPECT_TRUE(Near(tiles.back().toScreen.TransformPoint(last + Vector3::Right), last + Vector3::Up, 0.01f));

    // Tiles without a size could never fill the screen, so none are drawn.
    screen.partSize = 0;
    Frame();
    EXPECT_TRUE(DeveloperScreen::shapes().empty());
}

} // namespace
