// Tests curves and colour gradients.
#include "engine/math/Curve.h"

#include "engine/base/Errors.h"
#include "engine/math/Gradient.h"

namespace Engine {
namespace {

// Evaluates curves and gradients at chosen times and compares them with values worked out by hand.
// A key is written as time, value, slope before, slope after, and optionally the weights before
// and after. The tests go from plain interpolation to wrapping beyond the ends, weighted tangents,
// editing of keys and smoothing. Gradients follow the same idea with separate keys for colour and
// opacity.
TEST(Curve, RunsThroughItsKeysWithTheirSlopes) {
    const Curve curve{{0, 1, 0, 2}, {2, 5, 0, 0}, {4, 5, 1, 0}};
    EXPECT_FLOAT_EQ(curve.at(0), 1);
    EXPECT_FLOAT_EQ(curve.at(2), 5);
    EXPECT_FLOAT_EQ(curve.at(1), 3.5f); // the mean of the keys, plus an eighth of the distance for each unit of slope
    // Only the slope of 1 into the last key bends this part: 5 - 1 * 2 / 8 = 4.75.
    EXPECT_FLOAT_EQ(curve.at(3), 4.75f);
    EXPECT_NEAR((curve.at(0.01f) - curve.at(0)) / 0.01f, 2, 0.02f);
    EXPECT_EQ(Curve{}.at(3), 0);
    // Both ends at the same time leave no length to divide by, so only the first key is kept.
    const Curve point = Curve::Linear(2, 5, 2, 9);
    EXPECT_EQ(point.keys().size(), 1u);
    EXPECT_EQ(point.at(3), 5);
}

TEST(Curve, GoesOnBeyondItsEndsAsTold) {
    struct Case {
        WrapMode mode;
        float below, farBelow, above, farAbove; // at -0.5, -2.75, 3.25 and 8
    };
    const Case cases[] = {
        {WrapMode::Default, 10, 10, 30, 30},        {WrapMode::Once, 10, 10, 30, 30},
        {WrapMode::ClampForever, 10, 10, 30, 30},   {WrapMode::Loop, 15, 12.5f, 12.5f, 20},
        {WrapMode::PingPong, 25, 12.5f, 27.5f, 20},
    };
    // The value is ten times the time, and the span from 1 to 3 is 2 long. Looping takes -0.5 to
    // 1.5, hence 15. Back and forth, -0.5 lies 1.5 before the start and is mirrored to 2.5, hence
    // 25.
    Curve curve = Curve::Linear(1, 10, 3, 30);
    for (const Case& each : cases) {
        SCOPED_TRACE(static_cast<int>(each.mode));
        curve.before = each.mode;
        // The other end is held, so that a mode applied to the wrong side would show.
        curve.after = WrapMode::Once;
        EXPECT_FLOAT_EQ(curve.at(-0.5f), each.below);
        EXPECT_FLOAT_EQ(curve.at(-2.75f), each.farBelow);
        EXPECT_FLOAT_EQ(curve.at(4), 30);
        curve.before = WrapMode::Once;
        curve.after = each.mode;
        EXPECT_FLOAT_EQ(curve.at(0), 10);
        // The last key itself still belongs to the curve: a loop must not jump back to 10 here.
        EXPECT_FLOAT_EQ(curve.at(3), 30);
        EXPECT_FLOAT_EQ(curve.at(3.25f), each.above);
        EXPECT_FLOAT_EQ(curve.at(8), each.farAbove);
    }
    // A single key spans no time, so there is no length to repeat.
    Curve single{{2, 7}};
    single.before = single.after = WrapMode::Loop;
    EXPECT_EQ(single.at(-5), 7);
    EXPECT_EQ(single.at(5), 7);
}

TEST(Curve, WeightsStretchTheReachOfATangent) {
    // With weights of 0 the slopes have no effect, and the curve is a straight line.
    const Curve straight{{0, 0, 0, 9, 0, 0}, {1, 1, -9, 0, 0, 0}};
    // Steps of an eighth are exact in binary, so the loop really reaches 1.
    for (float time = 0; time <= 1; time += 0.125f) EXPECT_NEAR(straight.at(time), time, 1e-5f);

    // Weights near the default one must give nearly the same curve, although it is computed in another way.
    const Curve even{{0, 0, 0, 3}, {2, 1, -1, 0}};
    const Curve nearlyEven{{0, 0, 0, 3, 0, 0.3333f}, {2, 1, -1, 0, 0.3333f, 0}};
    for (float time = 0; time <= 2; time += 0.125f) EXPECT_NEAR(nearlyEven.at(time), even.at(time), 1e-3f);

    // Full weights stretch the flat tangents over the whole span: the curve stays near 0, rises
    // steeply in the middle and ends flat. At 0.25 it is about 0.03, where the plain ease has
    // 0.156.
    const Curve flatFar{{0, 0, 0, 0, 0, 1}, {1, 1, 0, 0, 1, 0}};
    EXPECT_LT(flatFar.at(0.25f), Curve::EaseInOut(0, 0, 1, 1).at(0.25f) / 2);
    EXPECT_NEAR(flatFar.at(0.5f), 0.5f, 0.01f);
}

TEST(Curve, KeepsItsKeysInOrder) {
    Curve curve{{3, 30}, {1, 10}};
    // The keys were sorted on construction, so the new one lands between 1 and 3. Add and Move
    // return the index where the key ends up.
    EXPECT_EQ(curve.Add({2, 20}), 1);
    EXPECT_EQ(curve.Move(0, {4, 40}), 2);
    EXPECT_EQ(curve.lastTime(), 4);
    // After the move the times are 2, 3 and 4, so this removes the key at 3.
    curve.Remove(1);
    ASSERT_EQ(curve.keys().size(), 2u);
    EXPECT_EQ(curve[0].value, 20);
    EXPECT_EQ(curve[1].value, 40);
    // A key added at a time already taken goes behind the older one, and its value holds from that
    // time on.
    EXPECT_EQ(curve.Add({4, 50}), 2); // two keys at the same time make a jump
    EXPECT_EQ(curve.at(4), 50);
    EXPECT_NEAR(curve.at(3.999f), 40, 0.01f);
    EXPECT_THROW(curve.Remove(3), IndexError);
    EXPECT_THROW(curve.Move(-1, {}), IndexError);
}

TEST(Curve, SmoothsAKeyBetweenItsNeighbours) {
    Curve curve{{0, 0}, {1, 1}, {2, 4}};
    // The slopes to the neighbours are 1 and 3. The weight slides from the one before at -1, over
    // their mean 2 at 0, to the one after at 1.
    for (const auto& [weight, slope] : {std::pair{-1.0f, 1.0f}, {0.0f, 2.0f}, {1.0f, 3.0f}}) {
        curve.Smooth(1, weight);
        EXPECT_EQ(curve[1].inTangent, slope);
        EXPECT_EQ(curve[1].outTangent, slope);
    }
    // An end key has just one neighbour, and takes the slope towards it.
    curve.Smooth(0, 0);
    curve.Smooth(2, 0);
    EXPECT_EQ(curve[0].outTangent, 1);
    EXPECT_EQ(curve[2].inTangent, 3);
}

TEST(Gradient, BlendsColoursAndOpacityApart) {
    const Gradient gradient{{{0.25f, Color::Red}, {0.75f, Color::Blue}}, {{0, 0}, {1, 1}}};
    EXPECT_EQ(gradient.at(0), Color(1, 0, 0, 0));
    // Halfway between the colour keys, as (0.5 - 0.25) / 0.5 = 0.5, while the opacity runs over
    // its own keys from 0 to 1.
    EXPECT_EQ(gradient.at(0.5f), Color(0.5f, 0, 0.5f, 0.5f));
    EXPECT_EQ(gradient.at(0.75f), Color(0, 0, 1, 0.75f));
    EXPECT_EQ(gradient.at(2), Color::Blue);
    EXPECT_EQ(Gradient{}.at(0.5f), Color::White);
}

} // namespace
} // namespace Engine
