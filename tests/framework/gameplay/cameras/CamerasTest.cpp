// Tests the cameras that follow, orbit and chase a target.
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/cameras/CameraLimitPlane.h"
#include "framework/gameplay/cameras/CameraTarget.h"
#include "framework/gameplay/cameras/FollowCamera.h"
#include "framework/gameplay/cameras/IsoCamera.h"
#include "framework/gameplay/cameras/IsometricCamera.h"
#include "framework/gameplay/cameras/IsometricCameraMotion.h"
#include "framework/gameplay/cameras/LimitPlane.h"
#include "framework/gameplay/cameras/OrbitCamera.h"
#include "framework/gameplay/cameras/TPSCamera.h"
#include "tests/Allocations.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Rehearsal;

namespace {

// Puts one camera component after another on a rig, moves its target, the pointer or the time, and
// compares where the rig ends up, how it is turned and how wide it sees. CameraRig supplies the
// main camera, a target and a limit that pushes the camera in front of planes; the fixtures
// derived from it add a camera that is set up while it is being added. Expected values are worked
// out from simple distances and angles, so a change of a default setting shows up in them.
class CameraRig : public testing::Test {
protected:
    // The pointer begins in the middle, so that cameras steered by it start without an offset.
    CameraRig() { Input::MoveMouse({960, 540}); }

    Vector3 position() const { return rig.place().position(); }
    // Limits the camera to the area where z is above this value.
    void BuildWallAt(float z) { limit.limits = {&MakeAt({0, 0, z}).Add<LimitPlane>()}; }

    // The order of these members counts: the rig comes from the lens and the limit is added to the
    // rig.
    Camera& lens = MakeMainCamera();
    Object& rig = lens.object();
    CameraLimitPlane& limit = rig.Add<CameraLimitPlane>();
    Object& hero = Object::Make();
};

TEST_F(CameraRig, PlanesPushItToTheirFrontOneAfterAnother) {
    // The planes work in the order of the list, and null entries are skipped. From {0, 1, 0} the
    // first plane pushes to {0, 1, 2}; the second, turned by 135 degrees, pushes on by {1, 0, -1}
    // to {1, 1, 1}. The first is not applied again, although z is below 2 now.
    limit.limits = {&MakeAt({0, 0, 2}).Add<LimitPlane>(), nullptr, &MakeAt({}, {0, 135, 0}).Add<LimitPlane>()};
    for (auto [from, to] :
         {std::pair<Vector3, Vector3>{{9, 1, 3}, {9, 1, 3}}, {{9, 1, -4}, {9, 1, 2}}, {{0, 1, 0}, {1, 1, 1}}}) {
        limit.ApplyLimit(from, {});
        EXPECT_TRUE(Near(from, to));
    }
    EXPECT_FALSE(Markers::Collect().empty());

    // A second limit does not last: after a frame its object is gone, which empties the Ref, and
    // the first one stays the instance.
    const Ref<Object> second = &rig.MakeChild().Add<CameraLimitPlane>().object();
    Frame();
    EXPECT_FALSE(second);
    EXPECT_EQ(CameraLimitPlane::instance(), &limit);
}

// ---- Over the shoulder ----

class TPSCameraTest : public CameraRig {
protected:
    TPSCamera& camera = rig.Add<TPSCamera>([&](TPSCamera& made) {
        // So large that aiming settles within a frame; the test of smoothing sets a lower value.
        made.aimSmoothing = 1000;
        made.modes[0].target = &hero;
        made.modes[0].smooth = false;
        made.modes[0].changeTime = 0;
        // The copy keeps the target and the switched-off smoothing, so tests of the second mode
        // change only what they need.
        made.modes.push_back(made.modes[0].Clone());
    });
};

TEST_F(TPSCameraTest, ThePointerTurnsTheTargetAndPitchesTheCamera) {
    Pass(0.125);
    EXPECT_TRUE(Near(position(), {0, 1, -1.5f}));
    // The pointer turns the camera by 0.3 degrees a pixel: 300 pixels give a yaw of 90, 100 pixels
    // a pitch of -30.
    Input::MoveMouse({960 + 300, 540 + 100});
    Pass(0.125);
    EXPECT_TRUE(Near(hero.place().forward(), Vector3::Right));
    EXPECT_NEAR(camera.yaw(), 90, 0.01);
    EXPECT_NEAR(camera.pitch(), -30, 0.01);
    EXPECT_TRUE(Near(position(), rig.place().up() - rig.place().forward() * 1.5f));

    camera.invertX = camera.invertY = true;
    // The movement since the last position is what counts: 600 pixels, inverted, turn from 90 by
    // -180 to -90. The 400 pixels down would give -30 + 120 = 90, but the pitch stops at 80.
    Input::MoveMouse({960 + 900, 540 + 500});
    Pass(0.125);
    EXPECT_NEAR(camera.yaw(), -90, 0.01);
    EXPECT_EQ(camera.pitch(), 80);
}

TEST_F(TPSCameraTest, BlendsFromModeToMode) {
    TPSCamera::TPSMode& other = camera.modes[1];
    EXPECT_EQ(other.name, "Default_Clone");
    // Chosen for round numbers: 1.5 m behind this target is x = 32, so 5/32 of the way is 5, and
    // the field of view goes from 60 to 60 + 32 * 5/32 = 65.
    other.target = &MakeAt({33.5f, 0, -1.5f}, {0, 90, 0});
    other.changeTime = 1;
    other.fieldOfView = 92;
    Pass(0.125);
    camera.isAim = true;
    camera.ChangeMode(camera.selectedMode(), true);
    EXPECT_TRUE(camera.isAim) << "the selected mode changes nothing";
    camera.ChangeMode(&other, true);
    Pass(0.25); // a smooth step reaches 5/32 in this time
    EXPECT_TRUE(Near(position(), {5, 1, -1.5f}));
    EXPECT_NEAR(lens.fieldOfView, 65, 0.01);
    EXPECT_NEAR(rig.place().eulerAngles().y, 21.6, 0.1);
    Pass(1);
    EXPECT_TRUE(Near(position(), {32, 1, -1.5f}));

    const TPSCamera::TPSMode stranger;
    // Only a mode from the camera's own list can be selected.
    EXPECT_THROW(camera.setSelectedMode(&stranger), ArgumentError);
    // Without its target the camera stays where it is and logs nothing.
    other.target->Destroy();
    Pass(1);
    EXPECT_TRUE(Near(position(), {32, 1, -1.5f}));
    EXPECT_EQ(Logged(), Lines());
}

TEST_F(TPSCameraTest, AimingAndTurningAreSmoothed) {
    Pass(0.125);
    camera.aimSmoothing = 5;
    camera.modes[0].smooth = true;
    camera.isAim = true;
    // 5 * 0.1 covers half of the way to the aiming position and its narrower view.
    Frame(0.1);
    EXPECT_TRUE(Near(position(), {0, 1, -1}));
    EXPECT_NEAR(lens.fieldOfView, 52.5, 0.01);
    // The short way to 200 degrees is -160, so half of it is -80 and not 100.
    hero.place().setEulerAngles({0, 200, 0});
    Frames(2, 0.125);
    EXPECT_NEAR(camera.yaw(), -80, 0.01) << "half of the short way";
}

TEST_F(TPSCameraTest, NoInputCountsWhileThePitchIsReset) {
    Frame();
    camera.ResetPitch(1, 32);
    // Counted as input, these 460 pixels would turn the pitch by 138 degrees. After a quarter of
    // the time it is instead at 32 * 5/32 = 5, on the same smooth step as a change of mode.
    Input::MoveMouse({960, 1000});
    Pass(0.25);
    EXPECT_NEAR(camera.pitch(), 5, 0.01);
    Pass(1);
    EXPECT_EQ(camera.pitch(), 32);
    camera.setPitch(10);
    EXPECT_EQ(camera.pitch(), 10);
}

TEST_F(TPSCameraTest, LimitsHoldFromItsSecondFrameOn) {
    BuildWallAt(-1);
    Frame(0.1);
    EXPECT_NEAR(position().z, -1.5, 0.001);
    // The first frame leaves the camera behind the plane at -1; from the second on it is pushed
    // forward to it.
    Frame(0.1);
    EXPECT_NEAR(position().z, -1, 0.001);
}

// Turns only its own view and not the target, like the aiming from a cover.
class CoverCamera : public TPSCamera {
public:
    float aim = 0;
    int modeChanges = 0;

protected:
    void OnSelectedModeChanged() override { ++modeChanges; }
    float GetDeltaX() override { return 10; }
    // Collects the turning in aim, up to the mode's limit, and leaves the target alone.
    // GetTargetRotation gives the same value back as the direction of the view.
    void RotateTarget(float delta) override { aim = std::min(aim + delta, selectedMode()->maxYaw); }
    float GetTargetRotation() override { return aim; }
    Vector3 ConvertToTargetSpace(const Vector3& direction) const override { return direction * 2; }
    float Offset() override { return 3; }
    float FieldOfView() override { return TPSCamera::FieldOfView() - 20; }
};

TEST_F(CameraRig, ADerivedCameraSteersInItsOwnWay) {
    // Disabled while it is being added, so that the mode is chosen before the camera begins to
    // work.
    auto& camera = rig.Add<CoverCamera>([](CoverCamera& made) { made.setEnabled(false); });
    camera.modes.push_back({.smooth = false, .maxYaw = 90, .target = &hero});
    // The mode must already be in the list, since a stranger is refused with an ArgumentError.
    camera.setSelectedMode(&camera.modes[1]);
    camera.setEnabled(true);
    Pass(1);
    EXPECT_EQ(camera.modeChanges, 1);
    // The view has turned to its limit of 90 degrees and looks along x: 3 m behind the target is x
    // = -3, and the doubled height is 2.
    EXPECT_TRUE(Near(position(), {-3, 2, 0}));
    EXPECT_EQ(lens.fieldOfView, 40);
    EXPECT_EQ(hero.place().forward(), Vector3::Forward);
}

// ---- Around and behind ----

TEST_F(CameraRig, AnOrbitBeginsWhereTheCameraStandsButWithItsOwnRadius) {
    // The start is 20 m away, but only its direction is kept: a quarter of it is {4, 3, 0}, at the
    // orbit's radius of 5.
    rig.place().setPosition({16, 12, 0});
    auto& camera = rig.Add<OrbitCamera>();
    camera.target = &hero;
    Frame();
    EXPECT_TRUE(Near(position(), {4, 3, 0}));
    EXPECT_NEAR(camera.aroundAngle(), 270, 0.01);

    // The angle around is not wrapped, so 270 becomes 450. The look angle stops at the horizontal,
    // which puts the camera at x = -5; the offset to its right then points along -z.
    camera.Rotate(180, -100);
    camera.offset = Vector3::Right;
    Frame();
    EXPECT_NEAR(camera.aroundAngle(), 450, 0.01);
    EXPECT_TRUE(Near(position(), {-5, 0, -1}));

    camera.LookAt(&MakeAt({-5, 0, 19}));
    Frame();
    EXPECT_TRUE(Near(position(), {-5, 0, 9}));
    // The orbit's place at z = 9 is behind this plane, so the limit moves the camera to 12.
    BuildWallAt(12);
    Frame();
    EXPECT_TRUE(Near(position(), {-5, 0, 12}));
}

TEST_F(CameraRig, AChaserSwingsBehindItsTargetUnlessTheGameIsPaused) {
    auto& camera = rig.Add<FollowCamera>();
    camera.target = &hero;
    camera.rotationDamping = 2;
    camera.ignoreTimeScale = true;
    Time::setScale(0);
    // The short way to 300 degrees is -60. A damping of 2 covers half of it in 0.25 s, and 10 m
    // behind a heading of -30 degrees lies {5, -8.66} in x and z. The time scale of 0 does not
    // stop this, but the pause below does.
    hero.place().setEulerAngles({0, 300, 0});
    Frame(0.25);
    EXPECT_TRUE(Near(position(), {5, 2.5f, -8.66f}));
    EXPECT_TRUE(Near(rig.place().forward(), -position().normalized()));
    Global::isGamePaused = true;
    Frame(0.25);
    EXPECT_TRUE(Near(position(), {5, 2.5f, -8.66f}));
}

TEST_F(CameraRig, ItsTargetIsWhatItLooksAtBeyondTheLeastDistance) {
    auto& sight = rig.Add<CameraTarget>();
    sight.layers = LayerMask::Of(0);
    sight.minDistance = 3;
    // Nearer than minDistance, so it is passed over. The wall is met at its front, 9 - 0.5 = 8.5;
    // once its layer is not looked at, the target is a point 500 m ahead.
    MakeAt({0, 0, 2}).Add<BoxCollider>();
    Object& wall = MakeAt({0, 0, 9}).Add<BoxCollider>().object();
    Pass(0.125);
    EXPECT_TRUE(Near(sight.target(), {0, 0, 8.5f}));
    wall.setLayer(1);
    Pass(0.125);
    EXPECT_TRUE(Near(sight.target(), {0, 0, 500}));
}

// ---- From above ----

class IsometricCameraTest : public CameraRig {
protected:
    // The point in the middle of the view, at the zoom's distance.
    Vector3 lookPoint() const { return position() + rig.place().forward() * camera.zoom(); }

    // Looks along x and down by 30 degrees from 8 m, which puts the camera at x = -8 * cos 30 =
    // -6.928 and height 8 * sin 30 = 4.
    IsometricCamera& camera = rig.Add<IsometricCamera>([&](IsometricCamera& made) {
        made.target = &hero;
        made.lookAngle = 30;
        made.aroundAngle = 90;
    });
};

TEST_F(IsometricCameraTest, LeansTowardsAPointOfInterestAndElseTowardsThePointer) {
    Frame();
    EXPECT_TRUE(Near(position(), {-6.928f, 4, 0}));
    Input::MoveMouse({1920, 540});
    // Offsets follow the view: forward of this camera is x, so the point it looks at moves by 1 in
    // x.
    camera.customOffset = {0, 0, 1};
    const struct {
        std::optional<Vector3> interest;
        float zoom;
        Vector3 lookPoint;
    } cases[] = {{{}, 8, {1, 0, -2}}, {Vector3(0, 0, 3), 12, {1, 0, 3}}, {Vector3(0, 0, 10), 16, {1, 0, 6}}};
    for (const auto& each : cases) {
        camera.pointOfInterest = each.interest;
        // Four long frames let the smoothed movement settle, so that the final place is compared.
        Frames(4, 1);
        EXPECT_FLOAT_EQ(camera.zoom(), each.zoom);
        EXPECT_TRUE(Near(lookPoint(), each.lookPoint));
    }
    camera.ignoreCustomOffset = true;
    // Below its least value, so the camera raises it back to 8.
    camera.zoomOut = 1;
    const size_t before = allocations();
    Frames(4, 1);
    EXPECT_EQ(allocations(), before);
    EXPECT_EQ(camera.zoomOut, 8);
    EXPECT_TRUE(Near(lookPoint(), {0, 0, 6}));
}

TEST_F(IsometricCameraTest, LagsBehindItsTargetButNoFurtherThanItMay) {
    Frame();
    hero.place().setPosition({0, 0, 40});
    Frame(0.125);
    EXPECT_TRUE(Near(lookPoint(), {0, 0, 10}));
    // A fast target may not get further than 6 m ahead: 40 - 6 = 34. Without the flag the camera
    // had covered only 10 of the 40 m.
    camera.fastTarget = true;
    Frame(0.125);
    EXPECT_TRUE(Near(lookPoint(), {0, 0, 34}));
    hero.place().setPosition({0, 0, 100});
    camera.FastUpdate();
    EXPECT_TRUE(Near(lookPoint(), {0, 0, 100}));
}

TEST_F(IsometricCameraTest, ANewTargetIsFreeOfTheLimitsOnce) {
    BuildWallAt(5);
    Frame(1);
    EXPECT_NEAR(position().z, 5, 0.001);
    // The camera jumps to a new target without regard to the planes for one frame; the next frame
    // applies them again.
    camera.target = &Object::Make();
    Frame(1);
    EXPECT_NEAR(position().z, 0, 0.001);
    Frame(1);
    EXPECT_NEAR(position().z, 5, 0.001);
}

TEST_F(IsometricCameraTest, KnowsWhereThePointerIsInTheWorld) {
    camera.cursorPlaneHeight = 1;
    camera.worldRayastLayerMask = LayerMask::All;
    Frames(2, 0);
    // The plane lies 1 below the target. From height 4 the view drops 5 m at 30 degrees, which
    // takes 5 / tan 30 = 8.66 m: -6.928 + 8.66 = 1.732.
    EXPECT_TRUE(Near(camera.cursorPlanePosition(), {1.732f, -1, 0}, 0.01f));
    EXPECT_GT(camera.raycastWorldPosition().length(), 900);
    hero.Add<BoxCollider>();
    Frame();
    // The ray now ends at the near side of the unit box, x = -0.5, at a height of 0.5 * tan 30 =
    // 0.289.
    EXPECT_TRUE(Near(camera.raycastWorldPosition(), {-0.5f, 0.289f, 0}, 0.01f));
}

TEST_F(IsometricCameraTest, MotionsTakeTheShortWayAndEndExactly) {
    auto& motion = rig.Add<IsometricCameraMotion>();
    Frame();
    // The zoom is already at 8, so there is nothing to move and the component stays disabled.
    motion.MotionZoomIn(8, 1);
    EXPECT_FALSE(motion.enabled());
    // From 350 to 10 is 20 degrees over zero, so a quarter of the time leads to 355 and not back
    // to 265.
    camera.aroundAngle = 350;
    motion.MotionAroundAngle(10, 1);
    motion.MotionFov(200, 1);
    motion.MotionZoomOut(48, 1);
    motion.MotionCustomOffset({1, 2, 3}, 2);
    motion.MotionLookAngle(80, 1);
    // Replaces the motion towards 80 begun just before, so the look angle is still 30 at the end.
    motion.MotionLookAngle(30, 1); // the present angle
    Pass(0.25);
    EXPECT_FLOAT_EQ(camera.aroundAngle, 355);
    EXPECT_FLOAT_EQ(camera.zoomOut, 21);
    Pass(1);
    EXPECT_EQ(camera.aroundAngle, 10);
    EXPECT_EQ(lens.fieldOfView, 20);
    EXPECT_EQ(camera.lookAngle, 30);
    // The offset has the longest motion, 2 s. Only after it ends does the component switch itself
    // off.
    Pass(1);
    EXPECT_EQ(camera.customOffset, Vector3(1, 2, 3));
    EXPECT_FALSE(motion.enabled());
}

TEST_F(CameraRig, AnIsoCameraFollowsAllItsSettingsAtOnePace) {
    auto& camera = rig.Add<IsoCamera>();
    camera.target = &hero;
    // Works before the first frame too: 8 m away at 45 degrees gives a height and a distance of 8
    // * 0.7071 = 5.657.
    camera.FastUpdate(); // before its first frame
    EXPECT_EQ(lens.fieldOfView, 60);
    EXPECT_TRUE(Near(position(), {0, 5.657f, -5.657f}));
    hero.place().setPosition({50, 0, 0});
    Frame();
    EXPECT_TRUE(Near(position(), {50, 5.657f, -5.657f}));
    camera.around = 300;
    camera.look = 65;
    camera.fov = 40;
    camera.zoomIn = 12;
    // In this time each setting covers half of its way: look from 45 to 55, around by the short
    // way to 330, the field of view from 60 to 50 and the zoom from 8 to 10.
    Frame(0.25);
    EXPECT_TRUE(Near(rig.place().eulerAngles(), {55, 330, 0}, 0.01f));
    EXPECT_FLOAT_EQ(lens.fieldOfView, 50);
    EXPECT_FLOAT_EQ(camera.zoom(), 10);
}

TEST_F(CameraRig, WhatBelongsOnACameraSaysSoOnceWhenItIsElsewhere) {
    // The hero has no Camera and no IsometricCamera, so both components lack what they need; each
    // may log this once and not again in every frame.
    hero.Add<IsoCamera>().target = &rig;
    Pass(0.125);
    EXPECT_TRUE(LoggedOnce("No Camera was found"));
    hero.Add<IsometricCameraMotion>().MotionFov(10, 1);
    Pass(0.125);
    EXPECT_TRUE(LoggedOnce("IsometricCamera missed"));
}

} // namespace
