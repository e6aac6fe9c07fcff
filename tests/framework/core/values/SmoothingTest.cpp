// Tests values that follow a target smoothly.
#include "framework/core/values/Smoothing.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"

using namespace Olvex::Framework;
using Engine::Vector2;
using Engine::Vector3;

namespace {

// Runs one frame. The smoothers take their step from the duration of the latest frame, so without
// a new frame each Update repeats the same step.
void Pass(double seconds) { Engine::World::Current().RunFrame(seconds); }

TEST(LerpSmoothing, ClosesAPartOfTheGap) {
    Pass(0.125);
    LerpSmoothing value;
    value.target = 10;
    // The part closed is speed times duration: 4 * 0.125 is half of the gap, first from 0 to 5 and
    // then from 5 to 7.5.
    EXPECT_EQ(value.Update(4), 5);
    EXPECT_EQ(value.Update(4), 7.5f);
    // 100 * 0.125 would be 12.5 times the gap, so the part is limited to 1.
    EXPECT_EQ(value.Update(100), 10); // the value never goes beyond the target

    LerpSmoothingAngle angle;
    angle.Reset(350);
    angle.target = 10;
    EXPECT_EQ(angle.deltaAngle(), 20);
    // Half of the 20 degrees is added to 350. The angle goes on past a full turn instead of
    // starting again at 0.
    EXPECT_EQ(angle.Update(4), 360);
}

TEST(Smoothers, TellWhatIsLeftOfTheWay) {
    // The smoother is taken and returned by value, so one expression can prepare it and ask for
    // the result.
    const auto from = []<class Smoother>(Smoother smoother, auto current, auto target) {
        smoother.setCurrent(current);
        smoother.target = target;
        return smoother;
    };
    // delta means something different from type to type: a length without a sign here, target
    // minus current as a vector in LinearSmoothing2, and current minus target in
    // LinearSmoothingAngle.
    EXPECT_EQ(from(LerpSmoothing(), 5.0f, 2.0f).delta(), 3);
    EXPECT_EQ(from(LerpSmoothing(), 5.0f, 2.0f).signedDelta(), -3);
    EXPECT_EQ(from(LerpSmoothing2(), Vector2(3, 4), Vector2::Zero).delta(), 5);
    EXPECT_EQ(from(LinearSmoothing(), 5.0f, 2.0f).delta(), 3);
    EXPECT_EQ(from(LinearSmoothing2(), Vector2(3, 4), Vector2::Zero).delta(), Vector2(-3, -4));
    EXPECT_EQ(from(LinearSmoothingAngle(), 350.0f, 10.0f).delta(), -20);
    EXPECT_EQ(from(Smoothing4(), Engine::Vector4(), Engine::Vector4(0, 0, 3, 4)).delta(), 5);
    EXPECT_EQ(from(SmoothingAngle(), 350.0f, 10.0f).deltaAngle(), 20);
}

TEST(LerpSmoothing, FollowsRealTimeWhenAsked) {
    Engine::Time::setScale(0);
    Pass(0.125);
    LerpSmoothing3 value;
    value.target = {0, 8, 0};
    // At a time scale of 0 the frame has no duration in game time, so nothing moves. In real time
    // it still lasted 0.125 seconds, enough for half of the gap.
    EXPECT_EQ(value.Update(4), Vector3::Zero);
    EXPECT_EQ(value.Update(4, true), Vector3(0, 4, 0));
}

TEST(LinearSmoothing, EndsExactlyOnTheTarget) {
    Pass(0.125);
    LinearSmoothing value;
    value.target = 1;
    // Each step is 3 * 0.125 = 0.375. The third would lead to 1.125 and is cut off at the target.
    for (const float expected : {0.375f, 0.75f, 1.0f, 1.0f}) EXPECT_EQ(value.Update(3), expected);
    LinearSmoothingAngle angle;
    angle.Reset(350);
    angle.target = 10;
    // Steps of 5 degrees lead the short way, to 370. Only the Update after that replaces 370 with
    // 10, the target as it was given.
    for (const float expected : {355.0f, 360.0f, 365.0f, 370.0f, 10.0f}) EXPECT_EQ(angle.Update(40), expected);
}

// Along a single axis a vector must move like a number.
TEST(Smoothing, GetsThereLikeASpring) {
    Smoothing number;
    Smoothing2 point;
    number.target = 10;
    point.target = {0, 10};
    const SmoothingParameters parameters;
    for (int frame = 0; frame < 100; ++frame) {
        Pass(0.02);
        const float before = number.current();
        // The value may never swing back, so the spring has to come to rest without going beyond
        // its target.
        EXPECT_GE(number.Update(parameters), before);
        EXPECT_FLOAT_EQ(point.Update(parameters).y, number.current());
    }
    EXPECT_NEAR(number.current(), 10, 0.01f);
}

TEST(Smoothing, ObeysItsParameters) {
    const auto after = [](const SmoothingParameters& parameters) {
        Smoothing value;
        value.target = 1000;
        // Fifty frames of 0.02 seconds make one second, so a speed limit of 10 allows a way of
        // about 10.
        for (int frame = 0; frame < 50; ++frame) {
            Pass(0.02);
            value.Update(parameters);
        }
        return value.current();
    };
    EXPECT_GT(after({.maxSpeed = 10}), 900); // maxSpeed only works with DampSpeed
    // DampSpeed ignores the time factor of 2, or the value could pass 10. DampSpeedAndTime applies
    // it and gets clearly further in the same second.
    const float limited = after({.smoothType = SmoothType::DampSpeed, .maxSpeed = 10, .deltaTimeFactor = 2});
    EXPECT_LE(limited, 10);
    EXPECT_GT(after({.smoothType = SmoothType::DampSpeedAndTime, .maxSpeed = 10, .deltaTimeFactor = 2}),
              limited * 1.5f);
}

TEST(Smoothing, KeepsItsSpeedDuringAPauseOnly) {
    const SmoothingParameters parameters;
    // Gets the smoother moving, interrupts it and returns the length of the next step. That step
    // depends on the speed that survived the interruption.
    const auto stepAfter = [&](auto interrupt) {
        Smoothing value;
        value.target = 10;
        for (int frame = 0; frame < 5; ++frame) {
            Pass(0.02);
            value.Update(parameters);
        }
        const float before = value.current();
        interrupt(value);
        Pass(0.02);
        return value.Update(parameters) - before;
    };
    const float step = stepAfter([](Smoothing&) {});
    EXPECT_EQ(stepAfter([&](Smoothing& value) {
                  Engine::Time::setScale(0);
                  Pass(1);
                  // A frame without duration must leave the speed untouched. Working out a speed
                  // from a way divided by a time of 0 would spoil the next step.
                  value.Update(parameters);
                  // The scale must be back before the next frame runs, or the step that is
                  // measured would be 0.
                  Engine::Time::setScale(1);
              }),
              step);
    // setCurrent clears the speed even when the value stays the same, so the next step starts from
    // rest and is much shorter.
    EXPECT_LT(stepAfter([](Smoothing& value) { value.setCurrent(value.current()); }), step / 2);
}

} // namespace
