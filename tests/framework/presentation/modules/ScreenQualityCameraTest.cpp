// Tests the scene's resolution, which can be lower than the screen's.
#include "framework/presentation/modules/ScreenQualityCamera.h"

#include "engine/input/Input.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/RenderTarget.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "tests/Allocations.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules;
using namespace Rehearsal;

namespace {

// The scene has two cameras: one draws the world at the chosen size into a picture, and the
// component's own camera shows that picture on a plane in front of it. The settings are a member
// with an initialiser, so they exist before the constructor opens the scene and the component
// looks for them.
class ScreenQualityCameraTest : public testing::Test {
protected:
    ScreenQualityCameraTest() {
        Open([this] {
            own = &Object::Make().Add<Camera>();
            quality = &own->object().Add<ScreenQualityCamera>();
            quality->plane = &own->object().MakeChild().Add<MeshRenderer>();
            quality->plane->setMaterial(Assets::Create<Material>());
            scene = &MakeMainCamera();
        });
        Frame();
    }

    // Gives the size that is in force a few frames after the setting was changed. The frames take
    // no time, so a change can't depend on the clock.
    Vector2 SizeAt(float setting) {
        settings.screenQuality = setting;
        Frames(3, 0);
        return {static_cast<float>(quality->width()), static_cast<float>(quality->height())};
    }

    Settings& settings = Object::Make().Add<Global>().settings();
    ScreenQualityCamera* quality = nullptr;
    Camera* own = nullptr;
    Camera* scene = nullptr;
};

TEST_F(ScreenQualityCameraTest, TheSceneIsDrawnAsLargeAsTheSettingSays) {
    // The setting is rounded down to a multiple of the step: 0.7 in steps of 0.25 is 0.5, hence
    // 960 by 540. A step of 0.05 counts as 0.1, so 0.99 becomes 0.9, and one of 0.8 counts as 0.5.
    // Tiny settings end at 256 by 144 on this screen. Odd sizes are raised to even ones: half of
    // 1082 is 541, which becomes 542.
    const struct {
        int width, height;
        float step, setting;
        Vector2 size;
    } cases[] = {{1920, 1080, 0.1f, 0.5f, {960, 540}},  {2340, 1080, 0.1f, 0.3f, {702, 324}},
                 {1920, 1080, 0.1f, 0.05f, {256, 144}}, {1920, 1080, 0.05f, 0.99f, {1728, 972}},
                 {1920, 1080, 0.25f, 0.7f, {960, 540}}, {1920, 1080, 0.8f, 0.9f, {960, 540}},
                 {1082, 1922, 0.1f, 0.5f, {542, 962}}};
    for (const auto& each : cases) {
        Display::SetSize(each.width, each.height);
        quality->qualityStep = each.step;
        EXPECT_EQ(SizeAt(each.setting), each.size) << quality->width() << " by " << quality->height();
        EXPECT_EQ(scene->pixels().size(), each.size);
        EXPECT_EQ(quality->plane->material()->texture(), scene->target.get());
        EXPECT_TRUE(own->enabled());
        // The upper right corner of the plane must lie exactly in the corner of the camera's view,
        // whatever the shape of the screen, or the picture would be cut or framed.
        const Vector3 corner = quality->plane->place().PointToWorld({0.5f, 0.5f, 0});
        EXPECT_TRUE(Near(own->ToViewport(corner), {1, 1, 0.5f}));
        EXPECT_EQ(quality->ToScreenSpace(Display::area().size()), each.size);
        EXPECT_EQ(quality->ToCameraSpace(each.size), Display::area().size());
    }
    const Ref<RenderTarget> last = scene->target;
    EXPECT_EQ(SizeAt(1), Display::area().size());
    // At full size the detour is dropped: the target is destroyed, which empties this reference
    // too, and the second camera is switched off.
    EXPECT_FALSE(last || own->enabled());
    const size_t before = allocations();
    Frames(3, 0);
    // Frames in which nothing changes must not allocate memory.
    EXPECT_EQ(allocations(), before);
}

TEST_F(ScreenQualityCameraTest, AChangeWaitsForFingersAndMouseUnlessItIsApplied) {
    Input::PutFinger(0, {5, 5});
    EXPECT_EQ(SizeAt(0.5f).x, 1920);
    // Now only the mouse holds the change back; once it is released, the waiting setting takes
    // effect.
    Input::Press(KeyCode::MouseLeft);
    Input::LiftFinger(0);
    EXPECT_EQ(SizeAt(0.5f).x, 1920);
    Input::Release(KeyCode::MouseLeft);
    EXPECT_EQ(SizeAt(0.5f).x, 960);
    quality->autoApply = false;
    EXPECT_EQ(SizeAt(1).x, 960);
    // With autoApply off, a new setting has no effect by itself. It is taken over after this call.
    settings.ApplyQualitySettings();
    EXPECT_EQ(SizeAt(1).x, 1920);
}

TEST_F(ScreenQualityCameraTest, WithoutRenderTargetsTheScreenShrinksOnceAndComesBack) {
    quality->setSupportsRenderTarget(false);
    EXPECT_EQ(SizeAt(0.5f), Vector2(960, 540));
    EXPECT_EQ(Display::width(), 960);
    EXPECT_FALSE(scene->target || own->enabled());
    // The new size is reckoned from the true screen: 0.8 * 1920 = 1536. Taken from the shrunken
    // 960 it would be 768.
    EXPECT_EQ(SizeAt(0.8f), Vector2(1536, 864));
    SizeAt(1);
    EXPECT_EQ(Display::width(), 1920);
    SizeAt(0.5f);
    Open([] {});
    EXPECT_EQ(Display::width(), 1920) << "or the next scene would halve the half";
}

TEST_F(ScreenQualityCameraTest, ItsPictureIsRenewedWhenLostAndGoesWithIt) {
    SizeAt(0.5f);
    const Ref<RenderTarget> target = scene->target;
    target->Lose();
    // A lost picture is created again within a frame, in the same object, so whoever holds it
    // needn't fetch a new one.
    Frame();
    EXPECT_TRUE(target->created());
    quality->sceneCamera = &Object::Make().Add<Camera>();
    Frame();
    // When the scene camera is exchanged, the old one must let go of the picture, or it would go
    // on drawing where nobody looks. The new one gets its own, which is destroyed with the scene.
    EXPECT_FALSE(scene->target);
    const Ref<RenderTarget> next = quality->sceneCamera->target;
    EXPECT_TRUE(next);
    Open([] {});
    EXPECT_FALSE(next);
}

TEST(ScreenQualityCamera, NeedsAPlaneBelowIt) {
    Open([] { Object::Make().Add<ScreenQualityCamera>(); });
    Frames(2, 0);
    EXPECT_TRUE(LoggedOnce("you must specify a valid plane infront of ScreenQualityCamera"));
    Open([] { Object::Make().Add<ScreenQualityCamera>().plane = &Object::Make().Add<MeshRenderer>(); });
    Frames(2, 0);
    EXPECT_TRUE(LoggedOnce("plane must be child of ScreenQualityCamera (and very close to it)"));
    // After a failed setup the conversions still answer, and return the point unchanged.
    EXPECT_EQ(ScreenQualityCamera::instance()->ToCameraSpace({3, 4}), Vector2(3, 4));
}

} // namespace
