// Tests values that move towards a target in a given time.
#include "framework/core/values/Lerp.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/time/Time.h"

using namespace Olvex::Framework;
using Engine::Vector3;

namespace {

void Pass(double seconds) { Engine::World::Current().RunFrame(seconds); }

TEST(Lerp, GoesOnFromWhereItStands) {
    Lerp lerp;
    lerp.to = 3;
    // Before the first Begin the value is simply the target.
    EXPECT_EQ(lerp.value(), 3);
    // This form of Begin takes a target, a duration and whether to use real time. It starts from
    // the current value, so nothing jumps.
    lerp.Begin(13, 2, true);
    EXPECT_EQ(lerp.value(), 3);
    // Game time now stands still, but real time goes on: after 1 of 2 seconds the value is 3 + 10
    // * 0.5 = 8.
    Engine::Time::setScale(0);
    Pass(1);
    EXPECT_EQ(lerp.value(), 8);
    lerp.Begin(0, 4, true);
    EXPECT_EQ(lerp.from(), 8);
    Pass(5);
    EXPECT_TRUE(lerp.isEnabledAndOver());
    EXPECT_EQ(lerp.value(), 0);
    lerp.End();
    EXPECT_EQ(lerp.percent(), 0);
    EXPECT_FALSE(lerp.useRealTime());
}

TEST(Lerp, CanBeTurnedRound) {
    Lerp lerp;
    lerp.Begin(2, 5, 0);
    // Both arguments come from the object being changed. If Begin replaced one end before it had
    // read the other, both ends would be the same.
    lerp.Begin(lerp.to, lerp.from(), 0);
    EXPECT_EQ(lerp.from(), 5);
    EXPECT_EQ(lerp.value(), 2);
}

TEST(Lerp, IsSlowAtBothEndsWhenSmooth) {
    Lerp3 lerp;
    lerp.smoothStep = true;
    lerp.Begin(Vector3::Zero, {0, 64, 0}, 4);
    Pass(1);
    // A quarter of the time gives 3 * 0.25² - 2 * 0.25³ = 0.15625 of the way, and 64 * 0.15625 =
    // 10.
    EXPECT_EQ(lerp.value(), Vector3(0, 10, 0));
    Pass(1);
    EXPECT_EQ(lerp.value(), Vector3(0, 32, 0));
}

TEST(Lerp, TurnsTheShortWay) {
    struct Case {
        float from, to, end;
    };
    for (const Case& each : {Case{350, 10, 370}, {10, 350, -10}, {0, 180, 180}, {0, 181, -179}}) {
        LerpAngle lerp;
        lerp.Begin(each.from, each.to, 0); // with a duration of 0 it ends at once
        EXPECT_EQ(lerp.value(), each.end);
        // During the movement the end may lie outside one turn, such as 370 for 10. End puts the
        // target in its place exactly as it was given.
        lerp.End();
        EXPECT_EQ(lerp.value(), each.to);
    }
}

} // namespace
