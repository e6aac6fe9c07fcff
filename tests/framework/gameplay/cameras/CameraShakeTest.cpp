// Tests how cameras shake.
#include "framework/gameplay/cameras/CameraShake.h"

#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/modules/Shakes.h"
#include "tests/Allocations.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Rehearsal;

namespace {

// Records the camera's position while it draws.
class Film : public Component {
public:
    Vector3 position;
    float roll = 0;

    // Reads the place while the shake is applied. Outside the drawing the camera stands where it
    // was put, so tests compare both.
    void BeforeDrawing(Camera&) override {
        position = place().position();
        // Turns an angle such as 356 into -4, so that a roll to either side can be compared
        // directly.
        roll = Math::DeltaAngle(0, place().eulerAngles().z);
    }
    // A handler for the shaked event that ends the shake from within its own notification.
    void StopShake(const Vector3&, float) { Find<CameraShake>()->ForceStop(); }
};

class CameraShakeTest : public testing::Test {
protected:
    // Sets up a shake of constant strength whose swings last 1 s each: up first, then forward. The
    // camera looks along x, so a forward swing shows in x.
    CameraShakeTest() {
        even.intensity = Curve::Linear(0, 1, 1, 1);
        even.duration = 8;
        even.frequency = 1;
        even.roll = 4;
        even.directions = {Vector3::Up, Vector3::Forward};
        camera.place().setEulerAngles({0, 90, 0});
        Frame();
    }

    // The height after the first movement of the shake.
    float HeightAfter(const CameraShakeParams& params, float distance) {
        CameraShake::RaiseShakeAll(nullptr, params, {0, 0, distance});
        Frame();
        Frame(0.25);
        return film.position.y;
    }

    Camera& camera = MakeMainCamera();
    CameraShake& shake = camera.object().Add<CameraShake>();
    Film& film = camera.object().Add<Film>();
    CameraShakeParams even;
};

TEST_F(CameraShakeTest, SwingsAlongEachDirectionInTurnAndOnlyInThePicture) {
    shake.Shake(even, Vector3::Zero);
    // Each time is added to those before. The first swing is at 0.5 after 0.125 s, at its peak
    // after 0.25 s, at the opposite end after 0.75 s and back after 1 s; then the second direction
    // begins. The last 8 s outlast the duration.
    const struct {
        double seconds;
        Vector3 position;
        float roll;
    } frames[] = {{0, {0, 0, 0}, 0},    {0.125, {0, 0.5f, 0}, 2}, {0.125, {0, 1, 0}, 4}, {0.5, {0, -1, 0}, -4},
                  {0.25, {0, 0, 0}, 0}, {0, {0, 0, 0}, 0},        {0.25, {1, 0, 0}, 4},  {8, {0, 0, 0}, 0}};
    for (const auto& each : frames) {
        Frame(each.seconds);
        EXPECT_TRUE(Near(film.position, each.position));
        EXPECT_NEAR(film.roll, each.roll, 0.01);
        EXPECT_EQ(camera.place().position(), Vector3::Zero);
        EXPECT_TRUE(Near(camera.place().up(), Vector3::Up));
    }
    EXPECT_FALSE(shake.isShaking());
    EXPECT_FALSE(shake.enabled());
}

TEST_F(CameraShakeTest, StaysLongerAtEachEndInSlowMotion) {
    Time::setScale(0.5f);
    shake.Shake(even, Vector3::Zero);
    Frame();
    // At full speed the heights would be 1, -1 and 0 after 0.25, 0.5 and 0.25 s. Here the
    // movements take as long, but each end is held for the same time again.
    for (const auto& [seconds, height] : {std::pair{0.25, 1}, {0.25, 1}, {0.5, -1}, {0.5, -1}, {0.25, 0}}) {
        Frame(seconds);
        EXPECT_NEAR(film.position.y, height, 0.001);
    }
}

TEST_F(CameraShakeTest, IsWeakerWithDistanceAndTime) {
    EXPECT_EQ(HeightAfter(even, 50), 0);
    EXPECT_FALSE(shake.isShaking());
    // The strength falls evenly to 0 at 50 m, so half the way leaves half of it.
    EXPECT_FLOAT_EQ(HeightAfter(even, 25), 0.5f);
    EXPECT_EQ(HeightAfter(even, 60), 0) << "one that is out of range silences the running one";
    EXPECT_TRUE(shake.isShaking());
    even.byDistance = false;
    even.duration = 1;
    // The curve is stretched over the duration: 0.25 s of 1 s is 2.5 on its axis of 10, which
    // gives 0.75. The distance of 60 no longer matters.
    even.intensity = Curve::Linear(0, 1, 10, 0);
    const CameraShakeParams fading = even;
    EXPECT_FLOAT_EQ(HeightAfter(fading, 60), 0.75f);

    const size_t before = allocations();
    HeightAfter(fading, 60);
    EXPECT_EQ(allocations(), before);
}

TEST_F(CameraShakeTest, GivesWayOnlyToTheSameOrAHigherPriority) {
    even.priority = 1;
    shake.Shake(even, Vector3::Zero);
    CameraShakeParams brief;
    shake.Shake(brief, Vector3::Zero);
    // Longer than the brief shake lasts. That it still shakes shows that the stronger priority
    // went on.
    Pass(2);
    EXPECT_TRUE(shake.isShaking());
    brief.priority = 1;
    shake.Shake(brief, Vector3::Zero);
    brief.directions.clear();
    // A shake without directions is refused before it touches the running one, which ends on time
    // below.
    EXPECT_THROW(shake.Shake(brief, Vector3::Zero), ArgumentError);
    Pass(1.125);
    EXPECT_FALSE(shake.isShaking());
}

TEST_F(CameraShakeTest, NeverLeavesTheCameraAnywhereElse) {
    HeightAfter(even, 0);
    Global::isGamePaused = true;
    camera.place().setPosition({5, 0, 0});
    Frame(0.125);
    EXPECT_EQ(film.position, Vector3(5, 0, 0));
    EXPECT_EQ(camera.place().position(), Vector3(5, 0, 0));
    Global::isGamePaused = false;
    // Ending the shake in the middle of its own frame must still put the camera back.
    shake.shaked.Add(&film, &Film::StopShake);
    Frame();
    EXPECT_EQ(camera.place().position(), Vector3(5, 0, 0));
}

TEST_F(CameraShakeTest, AnObjectThatAppearsShakesAllCamerasThatTakePart) {
    shake.disable = true;
    Object& blast = Object::Make().Add<Modules::ShakeOnEnable>().object();
    EXPECT_FALSE(shake.isShaking());
    shake.disable = false;
    // Only the change to active raises the shake, so the object has to be switched off first.
    blast.setActive(false);
    blast.setActive(true);
    EXPECT_TRUE(shake.isShaking());
}

TEST(CameraShakeParams, AreBroughtWithinTheirLimits) {
    // Each value breaks one limit. The frequency of 3 comes down to 0.1, equal to the corrected
    // duration; the empty curve becomes a fall from 1 to 0, and the empty list one small upward
    // direction.
    CameraShakeParams params{.duration = 0.05f, .frequency = 3, .roll = -1, .intensity = {}, .directions = {}};
    params.Validate();
    EXPECT_EQ(params.duration, 0.1f);
    EXPECT_EQ(params.frequency, 0.1f);
    EXPECT_EQ(params.roll, 0);
    EXPECT_EQ(params.intensity.at(0), 1);
    EXPECT_EQ(params.intensity.at(1), 0);
    EXPECT_EQ(params.directions, std::vector{Vector3(0, 0.2f, 0)});
    params.frequency = 0.01f;
    params.Validate();
    EXPECT_EQ(params.frequency, 0.02f);
}

} // namespace
