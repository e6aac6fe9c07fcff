// Tests the timer that measures how long something has run.
#include "framework/core/TimeWatch.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/time/Time.h"

using Engine::Time;
using Olvex::Framework::TimeWatch;

namespace {

// Runs a single frame of the given length; the watches have no step of their own to call.
void Pass(double seconds) { Engine::World::Current().RunFrame(seconds); }

TEST(TimeWatch, NeverBegunCountsAsOver) {
    const TimeWatch watch;
    EXPECT_TRUE(watch.isOver());
    EXPECT_FALSE(watch.isEnabledAndOver());
    EXPECT_FALSE(watch.isEnabledButNotOver());
    // All three are 0, so percent() gives 0 and not a division by the missing length.
    EXPECT_EQ(watch.elapsedTime() + watch.timeLeft() + watch.percent(), 0);
}

TEST(TimeWatch, FollowsTheClockThatItWasBegunOn) {
    TimeWatch game;
    TimeWatch real;
    game.Begin(1);
    real.Begin(1, true);
    // Game time stands still from here, so the two seconds count just for the watch begun on real
    // time.
    Time::setScale(0);
    Pass(2);
    EXPECT_TRUE(game.isEnabledButNotOver());
    EXPECT_TRUE(real.isEnabledAndOver());
    // A running watch is merely lengthened, and the clock asked for here is ignored.
    game.BeginOrAdd(1, true);
    EXPECT_FALSE(game.useRealTime());
}

TEST(TimeWatch, GetsLongerWhileItRuns) {
    TimeWatch watch;
    watch.Begin(5);
    Pass(3);
    watch.BeginOrAdd(3);
    // 3 of 5 seconds had passed when 3 more were added: the length is 8, 5 are left and 3 / 8 are
    // done.
    EXPECT_EQ(watch.length(), 8);
    EXPECT_FLOAT_EQ(watch.timeLeft(), 5);
    EXPECT_FLOAT_EQ(watch.percent(), 3 / 8.0f);
    watch.End();
    EXPECT_TRUE(watch.isOver());
    EXPECT_EQ(watch.startTime(), 0);
    EXPECT_EQ(watch.length(), 8);
}

TEST(TimeWatch, StaysExactWhenTheProgramRunsForDays) {
    Time::setPhysicsStep(0);
    Pass(3 * 86'400);
    TimeWatch watch;
    watch.Begin(0.02f);
    // After 259,200 seconds neighbouring float values lie 1/64 second apart, so a time kept as
    // float would lose these 0.005 seconds. The right share is 0.005 / 0.02 = 0.25.
    Pass(0.005);
    EXPECT_NEAR(watch.percent(), 0.25f, 1e-4f);
    EXPECT_FALSE(watch.isOver());
}

TEST(TimeWatch, ALengthOfZeroIsOverAtOnce) {
    TimeWatch watch;
    watch.Begin(0);
    EXPECT_TRUE(watch.isEnabledAndOver());
    EXPECT_EQ(watch.percent(), 1);
    watch.Begin(-1);
    // A negative length is over at once too, but its share is 0 where that of a zero length is 1.
    EXPECT_TRUE(watch.isEnabledAndOver());
    EXPECT_EQ(watch.percent(), 0);
}

} // namespace
