// Tests the conversion of numbers to smaller types.
#include "engine/math/Round.h"

#include <gtest/gtest.h>

using namespace Engine;

// Runs each way of rounding over the same values, halves and negative ones above all, and then
// checks that results are held to the limits of the target type.
TEST(Round, SaysItsKind) {
    struct {
        double value;
        // 0.49999999999999994 is the largest double below a half. Adding 0.5 to it already gives
        // 1, so rounding that way would fail here.
        int towardsZero, down, up, halfToEven, halfAway;
    } const cases[] = {
        {2.5, 2, 2, 3, 2, 3},       {3.5, 3, 3, 4, 4, 4},
        {-2.5, -2, -3, -2, -2, -3}, {0.49999999999999994, 0, 0, 1, 0, 0},
        {-0.7, 0, -1, 0, -1, -1},   {7, 7, 7, 7, 7, 7},
    };
    for (const auto& each : cases) {
        EXPECT_EQ(Round::TowardsZero(each.value), each.towardsZero) << each.value;
        EXPECT_EQ(Round::Down(each.value), each.down) << each.value;
        EXPECT_EQ(Round::Up(each.value), each.up) << each.value;
        EXPECT_EQ(Round::HalfToEven(each.value), each.halfToEven) << each.value;
        EXPECT_EQ(Round::HalfAway(each.value), each.halfAway) << each.value;
    }
    // 1.25 and 1.375 are exact in binary, so these are true halves: 12.5 goes to 12, and 137.5 to
    // 138.
    EXPECT_EQ(Round::HalfToEven(1.25, 1), 1.2);
    EXPECT_EQ(Round::HalfToEven(-1.375, 2), -1.38);
}

TEST(Round, HoldsWhatDoesNotFitToTheLimits) {
    const double infinite = std::numeric_limits<double>::infinity();
    EXPECT_EQ(Round::TowardsZero(std::nan("")), 0);
    EXPECT_EQ(Round::TowardsZero(3e9), 2147483647);
    EXPECT_EQ(Round::HalfToEven(-infinite), -2147483648);
    // 2 to the power of 63 is one more than the largest int64_t, and converting it directly would
    // be undefined behaviour.
    EXPECT_EQ(Round::TowardsZero<int64_t>(0x1p63), std::numeric_limits<int64_t>::max());
    EXPECT_EQ(Round::TowardsZero<int64_t>(-0x1p63), std::numeric_limits<int64_t>::min());
    // The limit applies after rounding: -0.5 becomes -1 and is held to 0, and 255.5 becomes 256
    // and is held to 255.
    EXPECT_EQ(Round::Down<uint8_t>(-0.5), 0);
    EXPECT_EQ(Round::Up<uint8_t>(255.5), 255);
}
