// Tests several small components: areas, screenshots, rotation, scrolled textures and hidden objects.
#include "engine/input/Input.h"
#include "engine/picture/materials/RenderTarget.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/modules/Area.h"
#include "framework/presentation/modules/Delays.h"
#include "framework/presentation/modules/Rotator.h"
#include "framework/presentation/modules/ScreenShot.h"
#include "framework/presentation/modules/UVShift.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework::Modules;
using namespace Rehearsal;

namespace {

// Checks areas bounded by child objects, screenshots, and components that turn, scroll or hide
// things. MakeArea turns each pair into a child at x and z, and the area reads its corners from
// these children. ScreenShotTest gives a camera a small shot with a fixed clock and counts
// finished shots through an event. The remaining tests stop or pause the game to see which time
// each component follows.
Area& MakeArea(std::initializer_list<Vector2> corners) {
    Object& object = Object::Make();
    for (const Vector2& corner : corners) object.MakeChild().place().setPosition({corner.x, 3, corner.y});
    return object.Add<Area>();
}

TEST(Area, TellsInsideFromOutsideAlsoInLineWithItsCorners) {
    using enum Area::PointState;
    // A square with a notch in its upper side, whose tip is at 5, 5; the point 5, 8 lies in the
    // notch and so outside. The corners have height 3 and the points 99, so height plays no part.
    const Area& notched = MakeArea({{0, 0}, {10, 0}, {10, 10}, {5, 5}, {0, 10}});
    // Points such as -1, 10 and -1, 5 are level with corners, where a count of crossed sides
    // easily goes wrong by one.
    const struct {
        float x, z;
        Area::PointState state;
        // An edge alone does not decide this: 0, 5 on the left side counts as inside, 10, 5 on the
        // right does not.
        bool inside;
    } cases[] = {{2, 5, Inside, true},     {8, 5, Inside, true},    {5, 8, Outside, false},  {-1, 5, Outside, false},
                 {-1, 10, Outside, false}, {5, 10, Outside, false}, {-1, 0, Outside, false}, {15, 0, Outside, false},
                 {0, 5, OnEdge, true},     {5, 0, OnEdge, true},    {7, 7, OnEdge, true},    {0, 0, OnEdge, true},
                 {10, 5, OnEdge, false},   {10, 10, OnEdge, false}};
    for (const auto& each : cases) {
        EXPECT_EQ(notched.GetState({each.x, 99, each.z}), each.state) << each.x << ", " << each.z;
        EXPECT_EQ(notched.IsInside({each.x, 99, each.z}), each.inside) << each.x << ", " << each.z;
    }
    // Moving the notch's tip out to z 12 takes 5, 11 into the area, which shows that corners are
    // read anew and not remembered.
    notched.object().children()[3]->place().setPosition({5, 0, 12});
    EXPECT_TRUE(notched.IsInside({5, 0, 11}));
    EXPECT_EQ(Markers::Collect().size(), 5u);
}

TEST(Area, BringsPointsOntoASideOrACorner) {
    const Area& square = MakeArea({{0, 0}, {10, 0}, {10, 10}, {0, 10}});
    // The result may be a point on a side or a corner: 15, 8 goes across to 10, 8, but 15, 2 goes
    // to the corner 10, 0. The height of 7 is kept.
    const std::pair<Vector2, Vector2> cases[] = {{{4, 4}, {4, 4}},     {{15, 8}, {10, 8}}, {{5, -4}, {5, 0}},
                                                 {{-3, 7}, {0, 7}},    {{15, 5}, {10, 0}}, {{15, 2}, {10, 0}},
                                                 {{13, 13}, {10, 10}}, {{-3, 5}, {0, 0}}};
    for (const auto& [from, to] : cases) EXPECT_TRUE(Near(square.BringInside({from.x, 7, from.y}), {to.x, 7, to.y}));

    // Fewer than three corners enclose nothing, so no point is inside and none is moved.
    for (const Area* tooSmall : {&MakeArea({}), &MakeArea({{0, 0}, {10, 10}})}) {
        EXPECT_FALSE(tooSmall->IsInside({5, 0, 5}));
        EXPECT_EQ(tooSmall->BringInside({1, 2, 3}), Vector3(1, 2, 3));
    }
    // All sides have length 0 here, and the result must still be the common corner and not the
    // outcome of a division by zero.
    EXPECT_EQ(MakeArea({{1, 1}, {1, 1}, {1, 1}}).BringInside({5, 2, 5}), Vector3(1, 2, 1));
}

class Album : public Component {
public:
    int shots = 0;

    void Count(ScreenShot&) { ++shots; }
};

class ScreenShotTest : public testing::Test {
protected:
    ScreenShotTest() {
        camera.background = Color::Red;
        // Neither folder exists yet, so the shot has to make both.
        taker.directory = Files::persistentFolder() + "/shots/today";
        taker.width = taker.height = 8;
        taker.shot.Add(&album, &Album::Count);
    }

    ManualClock clock{DateTime(2024, 5, 1)};
    // The order matters: the camera must exist before the taker is added to its object.
    Camera& camera = MakeMainCamera();
    ScreenShot& taker = camera.object().Add<ScreenShot>();
    Album& album = Object::Make().Add<Album>();
};

TEST_F(ScreenShotTest, WritesWhatTheCameraSeesAndGivesItItsTargetBack) {
    // These seconds turn midnight into 13:45:10, the time in the file name below.
    clock.Advance(13 * 3600 + 45 * 60 + 10);
    const Ref<RenderTarget> own = camera.target = Assets::Create<RenderTarget>(65, 36);
    taker.customSize = taker.jpg = false;
    // Half of 65 by 36 is 32.5 by 18, and the fraction is cut off, which gives 32x18.
    taker.scale = 0.5f;
    taker.imageName = "";
    taker.TakeShot();
    Frames(3, 0);
    EXPECT_EQ(taker.lastShotFileName(), taker.directory + "/Screen_32x18_2024-05-01_13-45-10.png");
    EXPECT_TRUE(LoggedOnce("Took screenshot to: " + taker.lastShotFileName()));
    EXPECT_EQ(camera.target, own);
    Texture picture;
    picture.Read(Files::ReadBytes(taker.lastShotFileName()));
    EXPECT_EQ(picture.width(), 32);
    EXPECT_EQ(picture.pixel(3, 3), Color::Red);
}

TEST_F(ScreenShotTest, TheShortcutTakesOneShotUntilAllKeysAreUp) {
    for (const KeyCode key : taker.shortcut) {
        // Checked before each key is pressed, so an incomplete shortcut must not take a shot,
        // however many frames go by.
        EXPECT_EQ(album.shots, 0);
        Input::Press(key);
        Frames(3, 0);
    }
    // The keys are still held, so this request has to wait; the count stays 1 until the last key
    // is released.
    taker.TakeShot();
    for (const KeyCode key : taker.shortcut) {
        EXPECT_EQ(album.shots, 1);
        Input::Release(key);
        Frames(3, 0);
    }
    EXPECT_EQ(album.shots, 2) << "the one that was asked for meanwhile";
    EXPECT_EQ(Files::List(taker.directory, "*.jpg").size(), 1u) << "within a second it replaces the first";
}

TEST_F(ScreenShotTest, OneThatCannotBeWrittenIsLoggedOnce) {
    // A file with the name of the folder keeps the directory from being made.
    Files::Write(Files::persistentFolder() + "/shots", "a file in the way");
    taker.TakeShot();
    // Several frames show that a failed shot is not tried again, which would log it more than
    // once.
    Frames(5, 0);
    EXPECT_TRUE(LoggedOnce("shots"));
    EXPECT_EQ(album.shots, 0);
    EXPECT_EQ(taker.lastShotFileName(), "");
    EXPECT_FALSE(camera.target);
}

TEST(Rotator, TurnsAboutItsOwnOrTheWorldsAxesOnEitherClock) {
    const auto add = [](Rotator::Space space, bool realTime) -> const Place& {
        auto& rotator = MakeAt({}, {0, 0, 90}).Add<Rotator>();
        // 45 degrees at speed 2 make 90 degrees in the one second that passes.
        rotator.eulerAngles = {0, 45, 0};
        rotator.speed = 2;
        rotator.space = space;
        rotator.realTime = realTime;
        return rotator.place();
    };
    const Place& own = add(Rotator::Space::Self, true);
    const Place& world = add(Rotator::Space::World, true);
    const Place& stopped = add(Rotator::Space::World, false);
    Time::setScale(0);
    Pass(1);
    // The object lies turned by 90 degrees about z, so its own y axis points left, and a quarter
    // turn about that raises forward to up. About the world's y axis forward turns to the right
    // instead.
    EXPECT_TRUE(Near(own.forward(), Vector3::Up));
    EXPECT_TRUE(Near(world.forward(), Vector3::Right));
    EXPECT_TRUE(Near(stopped.forward(), Vector3::Forward));
}

TEST(UVShift, ScrollsOnlyItsOwnRendererAndNotInAPause) {
    const Ref<Material> shared = Assets::Create<Material>();
    LineRenderer& line = Object::Make().Add<LineRenderer>();
    line.setMaterial(shared);
    line.object().Add<UVShift>().speed = {0.5f, 0};
    Pass(3);
    Olvex::Framework::Global::isGamePaused = true;
    Pass(1);
    // Three seconds at 0.5 give 1.5, and the paused second adds nothing. The shared material stays
    // at zero because the renderer works on its own copy.
    EXPECT_EQ(line.material()->textureOffset(), Vector2(1.5f, 0));
    EXPECT_EQ(shared->textureOffset(), Vector2::Zero);
}

TEST(DelayRender, HidesItsObjectEachTimeForSecondsOfRealTime) {
    LineRenderer& line = Object::Make().Add<LineRenderer>();
    line.object().Add<DelayRender>();
    Time::setScale(0);
    for (int life = 0; life < 2; ++life) {
        // The object is still hidden after 0.04 seconds and visible after 0.06, although game time
        // stands still.
        Frame(0.04);
        EXPECT_FALSE(line.enabled());
        Frame(0.02);
        EXPECT_TRUE(line.enabled());
        line.object().setActive(false);
        // Switching the object off and on starts the wait again, so the second round must find it
        // hidden once more.
        line.object().setActive(true);
    }
}

} // namespace
