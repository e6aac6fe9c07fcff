// Tests the showroom's water, explosions and weather, with mouse and keys.
#include <gtest/gtest.h>

#include "content/Content.h"
#include "content/showroom/Showroom.h"
#include "engine/base/Log.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "framework/presentation/effects/water/Water2D.h"
#include "game/presentation/surroundings/Weather.h"

using namespace Engine;

namespace Olvex::Content {
namespace {

// Enters stands of the showroom, works them with keys and clicks, and judges the result by the
// objects' values or by the pixels drawn. Wait advances the world without drawing to save time,
// while Look draws a single frame and reads it back. The painter's switch is shared by both, so
// each sets it for itself. When a test ends, its log must hold nothing but plain entries.
class EffectStandsTest : public testing::Test {
protected:
    EffectStandsTest() {
        Display::SetSize(640, 360);
        Register();
    }
    ~EffectStandsTest() override {
        for (const LogEntry& entry : Log::recent()) EXPECT_EQ(entry.kind, LogKind::Plain) << entry.message;
        World::Current().End();
    }

    void Enter(const std::string& stand) {
        Showroom::Choose(stand);
        Scenes::Load("Showroom");
        Wait(0.1);
    }
    // Runs 50 frames for a second, so 0.1 s gives 5 frames.
    void Wait(double seconds) {
        device_.painter().drawsScreen = false;
        for (int frames = static_cast<int>(seconds * 50); frames > 0; --frames) World::Current().RunFrame(0.02);
    }
    // The frames between press and release let the world notice the key as held, and those
    // afterwards let it react.
    void Type(KeyCode key) {
        Input::Press(key);
        Wait(0.1);
        Input::Release(key);
        Wait(0.1);
    }
    void Click(const Vector2& point) {
        Input::MoveMouse(point);
        Type(KeyCode::MouseLeft);
    }

    std::vector<ByteColor> Look() {
        device_.painter().drawsScreen = true;
        // The frame is a mere millisecond long, so that looking hardly moves the scene on.
        World::Current().RunFrame(0.001);
        // Must match the size set in the constructor.
        std::vector<ByteColor> pixels(640 * 360);
        device_.painter().ReadScreen(pixels);
        return pixels;
    }

    // The average difference between neighbouring pixels in the outer parts of the picture. It is low where the picture
    // is blurred.
    static double Sharpness(const std::vector<ByteColor>& pixels) {
        // Adds up 200 rows of 150 pixels without dividing. The window is fixed, so two sums can
        // still be compared as a ratio. x + 1 ends at 630, within the row.
        double sum = 0;
        for (size_t y = 60; y < 260; ++y) {
            for (size_t x = 480; x < 630; ++x) sum += std::abs(pixels[y * 640 + x].r - pixels[y * 640 + x + 1].r);
        }
        return sum;
    }

private:
    OffScreen device_;
};

TEST_F(EffectStandsTest, AllCanBeWorkedAndLeft) {
    for (const char* stand : {"Water", "Blast", "Cloak", "Rain", "Snow", "Backdrops"}) {
        Enter(stand);
        Look();
        for (const KeyCode key : {KeyCode::Space, KeyCode::Left}) Type(key);
        Click({300, 120});
        Wait(4);
        Look();
        Type(KeyCode::Escape);
        // The list has no meshes, so a MeshRenderer that is still there belongs to the stand.
        EXPECT_FALSE(World::Current().Find<MeshRenderer>()) << stand << ": not back at the list";
    }
}

TEST_F(EffectStandsTest, ABlastBlursThePictureForAMoment) {
    Enter("Blast");
    const double before = Sharpness(Look());
    Click({300, 150});
    // Click has run 10 frames by now, and the blur must still take away at least 30 percent of the
    // sharpness.
    EXPECT_LT(Sharpness(Look()), before * 0.7);
    Wait(3);
    EXPECT_NEAR(Sharpness(Look()), before, before * 0.05);
}

TEST_F(EffectStandsTest, WaterDipsWhereItIsClicked) {
    Enter("Water");
    const auto& water = *World::Current().Find<Framework::Effects::Water2D>();
    // The world point is converted to the screen, so that the click meets the water at x = 3,
    // where its height is read.
    Click(Camera::Main()->ToScreen({3, 2, 0}).xy());
    EXPECT_LT(water.GetHeight(3), -0.3f);
    // The other side may move with the waves, but less than where the click was.
    EXPECT_GT(water.GetHeight(-3), -0.2f);
}

TEST_F(EffectStandsTest, TheSliderMakesItSnow) {
    Enter("Snow");
    const auto& snow = *World::Current().Find<Game::SnowController>();
    EXPECT_EQ(snow.weight(), 0.5f);
    Click({500, 54});
    EXPECT_GT(snow.weight(), 0.8f);
}

} // namespace
} // namespace Olvex::Content
