// Tests the small components that move, hold or shake their objects.
#include "framework/presentation/modules/Motions.h"

#include "engine/picture/Display.h"
#include "engine/picture/Light.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/presentation/FreezeTransform.h"
#include "framework/presentation/modules/Meter.h"
#include "framework/presentation/modules/ObjectWrapper2D.h"
#include "framework/presentation/modules/Shakes.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules;
using namespace Rehearsal;

namespace {

// With x and z switched off the follower keeps its own 10 and 30 and takes just the height. The
// target looks straight up, so the offset of 2 along its view raises y from 2 to 4. The world
// offset is added on top, and its x and z parts are dropped along with their axes.
TEST(Motions, PositionAndRotationAreTakenByAxes) {
    Object& target = MakeAt({1, 2, 3}, {-90, 0, 0}); // looks up
    auto& follower = MakeAt({10, 20, 30}).Add<SyncPosition>();
    follower.target = &target;
    follower.x = follower.z = false;
    follower.offset = 2;
    Frames(2, 0);
    EXPECT_TRUE(Near(follower.place().position(), {10, 4, 30}));
    follower.worldOffset = {1, 1, 1};
    Frames(2, 0);
    EXPECT_TRUE(Near(follower.place().position(), {10, 5, 30}));

    auto& needle = Object::Make().Add<SyncRotation>();
    needle.target = &target;
    needle.source = {0, 90, 0};
    needle.scale = {1, -1, 1};
    needle.offset = {0, 5, 0};
    // The expected angles follow (source - angle) * scale + offset on the y axis. For 100 that is
    // (90 - 100) * -1 + 5 = 15. For 80 it is -10 + 5 = -5, which is read back as 355, so results
    // below zero come round from the top.
    const std::pair<float, float> cases[] = {{100, 15}, {80, 355}, {300, 215}};
    for (const auto& [angle, own] : cases) {
        target.place().setEulerAngles({0, angle, 0});
        Frame();
        EXPECT_NEAR(needle.place().eulerAngles().y, own, 0.01);
    }
}

// Both components run on the same ramp at speed 1, so they differ just in how they treat the
// pause. At 0.5 s the shadow stands 0.5 beyond its start at x = 5. After 1.25 s the curve is in
// its second round at 0.25, hence 5.25.
TEST(Motions, ShadowsDriftAlsoInAPauseAndLightsDont) {
    const Curve ramp = Curve::Linear(0, 0, 1, 10);
    auto& shadow = MakeAt({5, 1, 5}).Add<ShadowMover>();
    shadow.movementX = ramp;
    shadow.speed = 1;
    auto& light = Object::Make().Add<Light>();
    auto& flicker = light.object().Add<LightAnimator>();
    // A curve with a single key is ignored: the 7 never reaches the light, whose range is still 10
    // afterwards.
    flicker.range = {CurveKey{0, 7}};
    flicker.intencity = ramp;
    flicker.speed = 1;
    Pass(0.5);
    EXPECT_TRUE(Near(shadow.place().position(), {5.5f, 1, 5}));
    Pass(0.75);
    EXPECT_TRUE(Near(shadow.place().position(), {5.25f, 1, 5})) << "the curve has begun again";
    EXPECT_EQ(light.range, 10) << "one key is no curve";
    const float before = light.intensity;
    // During the pause the shadow moves on from 5.25 to 5.5, while the light's intensity stays
    // exactly what it was. Once the flag is cleared, the same quarter of a second changes the
    // light again.
    Global::isGamePaused = true;
    Pass(0.25);
    EXPECT_TRUE(Near(shadow.place().position(), {5.5f, 1, 5}));
    EXPECT_EQ(light.intensity, before);
    Global::isGamePaused = false;
    Pass(0.25);
    EXPECT_NE(light.intensity, before);
}

class StripTest : public testing::Test {
protected:
    // Tiles start in one heap, half a unit above the strip, because spreading them out is the
    // wrapper's work in its first frame. The strip's own x of 3 is chosen to show that the layout
    // doesn't start from it: the middle tile lands on 0.
    ObjectWrapper2D& MakeStrip(int tiles) {
        Object& strip = MakeAt({3, 2, 1});
        for (int i = 0; i < tiles; ++i) strip.MakeChild().place().setLocalPosition({0, 0.5f, 0});
        return strip.Add<ObjectWrapper2D>();
    }
    // Gives the world x of each tile in the order of the children, not from left to right. A tile
    // that jumps to the other end therefore keeps its index in the expected lists.
    static std::vector<float> TilesOf(const ObjectWrapper2D& strip) {
        std::vector<float> places;
        for (const Object* tile : strip.object().children()) places.push_back(tile->place().position().x);
        return places;
    }

    Camera& camera = MakeMainCamera();
};

TEST_F(StripTest, TilesLeftBehindComeBackAhead) {
    Display::SetSize(200, 100);
    camera.orthographic = true;
    camera.orthographicSize = 4; // 8 are visible to each side
    auto& strip = MakeStrip(5);
    Frame();
    EXPECT_EQ(TilesOf(strip), (std::vector<float>{-20, -10, 0, 10, 20}));
    // Only x is laid out. The height is still the strip's 2 plus the tile's 0.5, and the depth is
    // still 1.
    EXPECT_TRUE(Near(strip.object().children()[4]->place().position(), {20, 2.5f, 1}));
    camera.place().setPosition({10, 0, 0});
    Frame();
    // The first tile is 30 behind the camera and jumps by the length of the whole strip, 5 tiles
    // of 10, from -20 to 30. The tile at -10 is just 20 behind and stays.
    EXPECT_EQ(TilesOf(strip), (std::vector<float>{30, -10, 0, 10, 20}));
    camera.place().setPosition({-10, 0, 0});
    Frame();
    // On the way back two tiles are too far to the right, at 30 and 20, and both jump by -50 in
    // the same frame.
    EXPECT_EQ(TilesOf(strip), (std::vector<float>{-20, -10, 0, 10, -30}));
    strip.speed = 4;
    Pass(1);
    // One second at speed 4 shifts each tile by 4. The tile at 14 is now 24 from the camera, which
    // is not yet far enough for a jump.
    EXPECT_EQ(TilesOf(strip), (std::vector<float>{-16, -6, 4, 14, -26}));
}

TEST_F(StripTest, StandsStillWithoutTilesOrWidth) {
    MakeStrip(0);
    // Nothing is asserted about these strips or the empty one: getting through the frames with
    // them is the check.
    for (const float width : {0.0f, -10.0f}) MakeStrip(5).width = width;
    auto& later = MakeStrip(5);
    Frame();
    // The width is taken away after the tiles have been laid out. Even with the camera 100 units
    // off, the first tile must then stay at -20.
    later.width = 0;
    camera.place().setPosition({100, 0, 0});
    Frame();
    EXPECT_EQ(TilesOf(later).front(), -20);
}

TEST(NeutralCameraShake, SeemsToHoldStillAndIsBackInTheNextFrame) {
    Camera& camera = MakeMainCamera();
    auto& shake = camera.object().Add<CameraShake>();
    Object& hand = MakeAt({0, 0, 5});
    auto& frozen = hand.Add<FreezeTransform>();
    frozen.postRender = false;
    hand.Add<NeutralCameraShake>();
    Frame();
    // The shake is announced by hand, so its shift and angle are exact. The hand lies on the
    // camera's axis, so a roll of 90 degrees leaves its position alone but turns its right side
    // up, and the shift adds 2 to y.
    shake.shaked({0, 2, 0}, 90);
    EXPECT_TRUE(Near(hand.place().position(), {0, 2, 5}));
    EXPECT_TRUE(Near(hand.place().right(), Vector3::Up));
    // It was switched off above, so the shake component must have turned it on. The next frame
    // then finds the hand back at its old place.
    EXPECT_TRUE(frozen.postRender);
    Frame();
    EXPECT_TRUE(Near(hand.place().position(), {0, 0, 5}));
    EXPECT_TRUE(Near(hand.place().right(), Vector3::Right));
}

// What is held is the place relative to the parent, as it was before the tampering. The parent's
// move to x = 5 is followed, giving (5, 1, 0), while the local 7, 7, 7 and the doubled scale are
// undone within one frame, whether late is set or not.
TEST(FreezeTransform, HoldsItsPlaceBesideItsParent) {
    for (const bool late : {true, false}) {
        Object& parent = Object::Make();
        Object& child = parent.MakeChild();
        child.place().setLocalPosition({0, 1, 0});
        child.Add<FreezeTransform>().late = late;
        parent.place().setPosition({5, 0, 0});
        child.place().setLocalPosition({7, 7, 7});
        child.place().setLocalScale({2, 2, 2});
        Frame();
        EXPECT_TRUE(Near(child.place().position(), {5, 1, 0}));
        EXPECT_EQ(child.place().localScale(), Vector3::One);
    }
}

TEST(Meter, MeasuresBetweenPointsOrObjects) {
    Object& post = MakeAt({3, 0, 0});
    auto& meter = Object::Make().Add<Meter>();
    meter.lockStartPoint = &post;
    meter.setEndPosition({3, 4, 0});
    EXPECT_FLOAT_EQ(meter.distance(), 4);
    // Setting the start moves the locked object itself, from (3, 0, 0) to the origin. The distance
    // to (3, 4, 0) grows from 4 to 5, the long side of a 3-4-5 triangle.
    meter.setStartPosition({0, 0, 0});
    EXPECT_TRUE(Near(post.place().position(), {}));
    EXPECT_FLOAT_EQ(meter.distance(), 5);
    EXPECT_EQ(Markers::Collect().size(), 3u);
}

TEST(ShakeOnDie, ShakesAllCameras) {
    auto& shake = MakeMainCamera().object().Add<CameraShake>();
    Object& barrel = Object::Make();
    auto& events = barrel.Add<EventManager>();
    barrel.Add<ShakeOnDie>();
    // This frame passes without a shake, so the later one can come only from the death that is
    // raised by hand.
    Frame();
    EXPECT_FALSE(shake.isShaking());
    events.RaiseDie(nullptr);
    EXPECT_TRUE(shake.isShaking());
}

} // namespace
