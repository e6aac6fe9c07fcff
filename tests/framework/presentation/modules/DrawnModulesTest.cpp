// Tests modules that work with pictures, on a device that really draws.
#include "engine/storage/Files.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "framework/presentation/modules/ScreenShot.h"
#include "tests/engine/drawing/Screen.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace {

using DrawnModules = Screen;

// Draws a red box in the upper right quarter, first through a camera with reduced quality and then
// into a screenshot, and compares corners of both pictures. The main camera draws into a target of
// its own, and a second camera shows that on a plane before the shot is taken. Since only one
// quarter is red, a picture that is upside down or mirrored is noticed.
TEST_F(DrawnModules, TheSceneComesThroughTheQualityCameraAndIntoAShotTheRightWayUp) {
    constexpr int PlaneLayer = 9;
    camera.object().setTag(Camera::MainTag);
    // The plane shows this camera's picture, so the camera must not see the plane itself.
    camera.layers = ~LayerMask::Of(PlaneLayer);
    ShowBox({20, 20, 1}, Paint(Color::Red), {10, 10, 5}); // fills the upper right quarter

    Camera& own = Object::Make().Add<Camera>();
    own.layers = LayerMask::Of(PlaneLayer);
    // The greater depth lets this camera draw after the main one, whose picture it needs.
    own.depth = 1;
    MeshBuilder square;
    square.AddQuad(Vector2::One);
    MeshRenderer& plane = Show(square, Paint(Color::White), {});
    plane.object().setLayer(PlaneLayer);
    plane.object().setParent(&own.object());
    own.object().Add<Modules::ScreenQualityCamera>([&](auto& made) { made.plane = &plane; });
    Object::Make().Add<Global>().settings().screenQuality = 0.5f;
    Draw();

    auto& taker = camera.object().Add<Modules::ScreenShot>();
    taker.directory = Files::persistentFolder();
    taker.width = taker.height = 32;
    // PNG keeps colours exactly, as the comparisons below require.
    taker.jpg = false;
    taker.TakeShot();
    Draw();
    // The shot has to give back the target that the quality camera set.
    EXPECT_TRUE(camera.target);
    EXPECT_EQ(At(159, 99), Color::Red);
    EXPECT_EQ(At(159, 0), Color::Black);
    EXPECT_EQ(At(0, 99), Color::Black);

    Texture shot;
    shot.Read(Files::ReadBytes(taker.lastShotFileName()));
    EXPECT_EQ(shot.pixel(24, 24), Color::Red);
    EXPECT_EQ(shot.pixel(24, 8), Color::Black);
    EXPECT_EQ(shot.pixel(8, 24), Color::Black);
}

} // namespace
