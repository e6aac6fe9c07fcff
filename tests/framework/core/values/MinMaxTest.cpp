// Tests ranges with a minimum and a maximum.
#include "framework/core/values/MinMax.h"

#include <gtest/gtest.h>

#include "engine/time/Random.h"

using Olvex::Framework::MinMax;
using Olvex::Framework::MinMaxInt;

namespace {

// A range from 5 down to 1 contains no values. Clamping checks the minimum first, comparing checks the maximum first.
TEST(MinMax, WorksBackwardsWhenItsEndsAreTurnedRound) {
    const MinMax falling{10, 0};
    EXPECT_EQ(falling.Lerp(0.25f), 7.5f);
    EXPECT_EQ(falling.InverseLerp(7.5f), 0.25f);
    const MinMax reversed{5, 1};
    EXPECT_EQ(reversed.Clamp(3), 5);
    EXPECT_EQ(reversed.Clamp(7), 1);
    EXPECT_EQ(reversed.Compare(3), 1);
}

TEST(MinMax, BlendsWholeNumbersToTheNearest) {
    struct Case {
        MinMaxInt range;
        float t;
        int value;
    };
    for (const Case& each :
         {Case{{0, 5}, 0.5f, 2}, {{0, 3}, 0.5f, 2}, {{1, 2}, 0.5f, 2}, {{-5, 0}, 0.5f, -2}, {{2, 5}, 7, 5}}) {
        EXPECT_EQ(each.range.Lerp(each.t), each.value) << each.range.min << " to " << each.range.max;
    }
    EXPECT_EQ(MinMaxInt({1, 2}).center(), 1.5f);
}

// Tests the highest and the lowest possible random number.
TEST(MinMax, DrawsTheMaximumOfFractionsOnly) {
    Engine::Random::Use([] { return ~uint64_t{0}; });
    EXPECT_EQ(MinMax({1, 3}).Random(), 3);
    EXPECT_EQ(MinMaxInt({1, 3}).Random(), 2);
    Engine::Random::Use([] { return uint64_t{0}; });
    EXPECT_EQ(MinMax({1, 3}).Random(), 1);
    EXPECT_EQ(MinMaxInt({1, 3}).Random(), 1);
}

} // namespace
