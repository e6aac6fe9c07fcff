// Tests slow motion and the short freeze before it.
#include "framework/core/sequences/SlowMotionController.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/audio/PitchController.h"

using namespace Olvex::Framework;
using Engine::Object;
using Engine::Time;

namespace {

// Counts the start and end events of slow motion and checks, inside the end event, that normal
// time is already restored. The fixture connects it to a controller and adds a pitch controller,
// whose pitch sinks with slow motion and recovers gradually. Tests raise slow motion through the
// static RaiseSlowAll() and step frames of 0.125 seconds, then compare the time scale and physics
// step with the normal ones.
class Audience : public StaticBehaviour {
public:
    int begun = 0;
    int ended = 0;
    void CountBegun(SlowMotionController&) { ++begun; }
    void CountEnded(SlowMotionController& controller) {
        ++ended;
        EXPECT_FALSE(controller.isSlowingMotion());
        EXPECT_EQ(Time::scale(), 1);
    }
};

class SlowMotionTest : public testing::Test {
protected:
    SlowMotionTest() {
        controller.startSlowMotion.Add(&audience, &Audience::CountBegun);
        controller.endSlowMotion.Add(&audience, &Audience::CountEnded);
        RunFor(0.25);
    }

    static void RunFor(double seconds) {
        for (; seconds > 0; seconds -= 0.125) Engine::World::Current().RunFrame(0.125);
    }

    PitchController& pitch = Object::Make().Add<PitchController>();
    SlowMotionController& controller = Object::Make().Add<SlowMotionController>();
    Audience& audience = Object::Make().Add<Audience>();
    // Read while the fixture is being built, before any slow motion, so it is the normal step that
    // must come back.
    const float step = Time::physicsStep();
};

TEST_F(SlowMotionTest, FreezesThenSlowsThenRestores) {
    SlowMotionController::RaiseSlowAll(nullptr, {.freez = 0.5f});
    RunFor(0.375);
    EXPECT_EQ(Time::scale(), 0);
    EXPECT_EQ(Time::physicsStep(), 0);
    const float frozen = Time::now();
    // If this request were accepted, its 60 seconds would keep the slow motion from ending below.
    SlowMotionController::RaiseSlowAll(nullptr, {.duration = 60}); // ignored during the freeze
    RunFor(0.125);
    EXPECT_EQ(Time::now(), frozen);

    RunFor(1.375);
    EXPECT_EQ(Time::scale(), 0.2f);
    EXPECT_EQ(Time::physicsStep(), step * 0.2f);
    EXPECT_LT(pitch.pitch(), 0.9f);
    // By now 0.375 + 0.125 + 1.375 = 1.875 seconds have passed since the start. The freeze counts
    // towards the whole 2 seconds, so 0.125 remain and 1.875 / 2 = 0.9375 is done.
    EXPECT_FLOAT_EQ(controller.timeLeft(), 0.125f);
    EXPECT_FLOAT_EQ(controller.percent(), 0.9375f);

    RunFor(0.125);
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_EQ(Time::physicsStep(), step);
    EXPECT_EQ(audience.begun, 1);
    EXPECT_EQ(audience.ended, 1);
    // The pitch takes longer to recover than the time scale, which is back at once.
    RunFor(5);
    EXPECT_FLOAT_EQ(pitch.pitch(), 1);
}

TEST_F(SlowMotionTest, APauseDoesNotCount) {
    SlowMotionController::RaiseSlowAll(nullptr, {.duration = 2});
    RunFor(1);
    Global::isGamePaused = true;
    RunFor(10);
    Global::isGamePaused = false;
    // Without the 10 paused seconds this makes 1.875 of 2, so one more frame ends it.
    RunFor(0.875);
    EXPECT_TRUE(controller.isSlowingMotion());
    RunFor(0.125);
    EXPECT_FALSE(controller.isSlowingMotion());
}

TEST_F(SlowMotionTest, BeginsAfterAPauseThatBeganInTheSameFrame) {
    // The scale is already 0 when slow motion is requested. The controller must not take that for
    // the normal scale, or time would stand still after the end.
    Time::setScale(0);
    Global::isGamePaused = true;
    SlowMotionController::RaiseSlowAll(nullptr, {.duration = 2});
    RunFor(5);
    Global::isGamePaused = false;
    Time::setScale(1);
    RunFor(1);
    EXPECT_EQ(Time::scale(), 0.2f);
    RunFor(1);
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_EQ(Time::physicsStep(), step);
}

TEST_F(SlowMotionTest, TimeGoesOnThoughSomebodyHasStoppedItMeanwhile) {
    SlowMotionController::RaiseSlowAll(nullptr, {.duration = 2});
    RunFor(1);
    const float found = Time::scale();
    // The scale is stopped without the pause flag, so the controller's time runs on: 1 + 0.5 + 0.5
    // reaches the 2 seconds.
    Time::setScale(0);
    RunFor(0.5);
    Time::setScale(found);
    RunFor(0.5);
    EXPECT_FALSE(controller.isSlowingMotion());
    EXPECT_EQ(Time::scale(), 1);
}

TEST_F(SlowMotionTest, OneAfterAnotherLeavesTheSoundAsItWas) {
    for (int i = 0; i < 3; ++i) {
        SlowMotionController::RaiseSlowAll(nullptr, {.duration = 1});
        // Each round ends just before the next begins, while the pitch is still low. A controller
        // that took this low pitch for the normal one would sink further with each round.
        RunFor(1.125);
    }
    EXPECT_LT(pitch.pitch(), 1);
    RunFor(5);
    EXPECT_FLOAT_EQ(pitch.pitch(), 1);
}

TEST_F(SlowMotionTest, TimeGoesOnWithoutTheController) {
    SlowMotionController::RaiseSlowAll(nullptr, {.freez = 1});
    RunFor(0.5);
    // Destroyed in the middle of the freeze, when the scale is 0. Nothing else here would start
    // time again, so the controller has to restore the scale and the step as it goes.
    controller.object().Destroy();
    RunFor(0.125);
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_EQ(Time::physicsStep(), step);
}

} // namespace
