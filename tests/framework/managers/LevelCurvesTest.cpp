// Tests the curves that give the experience for each level.
#include <gtest/gtest.h>

#include "engine/objects/Object.h"
#include "framework/managers/levels/CurveSamples.h"
#include "framework/managers/levels/GemFormula.h"
#include "framework/managers/levels/LinearCurve.h"

using namespace Olvex::Framework::Modules;

namespace {

// Gives each curve an object of its own, so that settings changed in one test don't reach another.
template <class T>
T& Make() {
    return Engine::Object::Make().Add<T>();
}

// The default steps are 5 up to level 199, 8 up to level 299 and 15 from there on: 199 * 5 = 995,
// 995 + 100 * 8 = 1795, 1795 + 100 * 15 = 3295. Levels below 1 end at 0.
TEST(LinearCurve, KnowsWhereEachLevelEnds) {
    LinearCurve& curve = Make<LinearCurve>();
    const auto check = [&] {
        for (const auto& [level, value] : {std::pair{-1, 0},
                                           {0, 0},
                                           {1, 5},
                                           {199, 995},
                                           {200, 1003},
                                           {299, 1795},
                                           {300, 1810},
                                           {399, 3295},
                                           {400, 3310}}) {
            EXPECT_EQ(curve.MaxValueOfLevel(level), value) << level;
        }
    };
    check();
    // The table stops in the middle of the second range, so the same check now covers levels
    // inside the table and beyond it, and both must agree.
    curve.PreCalculate(250);
    check();
}

TEST(LinearCurve, FindsTheLevelOfAValue) {
    LinearCurve& curve = Make<LinearCurve>();
    // The table ends at 65 * 5 = 325, so the values lie on both sides of it. A value equal to the
    // end of a level belongs to the next one: 5 gives level 2. Above the last range the level
    // stays at 399.
    curve.PreCalculate(65);
    for (const auto& [value, level] :
         {std::pair{0.0, 0}, {4.9, 1}, {5, 2}, {325, 66}, {330, 67}, {3295, 399}, {5000, 399}}) {
        EXPECT_EQ(curve.LevelOfValue(value), level) << value;
    }
    float percent = 0;
    // Level 2 runs from 5 to 10, so 7.5 is half of the way.
    EXPECT_EQ(curve.LevelOfValue(7.5, percent), 2);
    EXPECT_EQ(percent, 0.5f);
    EXPECT_EQ(curve.LevelOfValue(0, percent), 0);
    EXPECT_EQ(percent, 0);
}

TEST(LinearCurve, TakesGrowingSteps) {
    LinearCurve& curve = Make<LinearCurve>();
    // Within the range, level n costs 2 + n: 3, 4, 5 and so on, which makes 75 after ten levels.
    // Level 11 adds 3 again, as the growth begins anew.
    curve.levels = {{10, 2, 1}};
    for (const auto& [level, value] : {std::pair{1, 3}, {2, 7}, {3, 12}, {4, 18}, {10, 75}, {11, 78}}) {
        EXPECT_EQ(curve.MaxValueOfLevel(level), value) << level;
    }
    EXPECT_EQ(curve.LevelOfValue(7), 2); // without a table, the end value belongs to the level
    EXPECT_EQ(curve.LevelOfValue(75.5), 10);
    // With a table the end value 7 counts to the next level, unlike above.
    curve.PreCalculate(10);
    EXPECT_EQ(curve.LevelOfValue(7), 3);
}

TEST(LinearCurve, BeginsWithLevel1AtAnyStart) {
    LinearCurve& curve = Make<LinearCurve>();
    // A value below the start gives level 1, not 0. Level 1 ends at 100 + 5, so 106 is already in
    // level 2.
    curve.startValue = 100;
    EXPECT_EQ(curve.LevelOfValue(50), 1);
    EXPECT_EQ(curve.LevelOfValue(106), 2);
    EXPECT_EQ(curve.MaxValueOfLevel(1), 105);
}

TEST(CurveSamples, FollowsItsLine) {
    CurveSamples& curve = Make<CurveSamples>();
    EXPECT_EQ(curve.MaxValueOfLevel(50), 0);
    EXPECT_EQ(curve.thresholds().size(), 20);
    EXPECT_EQ(curve.thresholds().back(), 100);
    curve.curve = Engine::Curve::Linear(0, 0, 1, 1);
    curve.maxValue = 1000;
    // Level 50 of 100 lies at half of the line, which is 500 of 1000; level 51 ends at 510, so 505
    // belongs to it. Values above the maximum give the last level.
    EXPECT_NEAR(curve.MaxValueOfLevel(50), 500, 1e-3);
    EXPECT_EQ(curve.LevelOfValue(505), 51);
    EXPECT_EQ(curve.LevelOfValue(5000), 100);
    curve.PreCalculate(100);
    EXPECT_EQ(curve.LevelOfValue(505), 51);
}

// A fraction of a gem counts in full: 60 seconds cost 1 and 61 cost 2. Longer times are cheaper by
// the second: a day costs 261, a week 1000 instead of 7 * 261 = 1827.
TEST(GemFormula, SellsTime) {
    const GemFormula& formula = Make<GemFormula>();
    for (const auto& [seconds, gems] : {std::pair{0, 0},
                                        {30, 1},
                                        {60, 1},
                                        {61, 2},
                                        {1800, 11},
                                        {3600, 20},
                                        {3601, 21},
                                        {86400, 261},
                                        {604800, 1000},
                                        {2592000, 2300},
                                        {5184000, 3996}}) {
        EXPECT_EQ(formula.GetGem(static_cast<float>(seconds)), gems) << seconds;
    }
}

} // namespace
