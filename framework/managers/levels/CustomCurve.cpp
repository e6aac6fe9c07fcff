/*
 * Answers level questions from a table if it covers them, and otherwise asks the derived class.
 * PreCalculate fills the table from the derived class's own calculation, so it never reads old
 * entries.
 */
#include "framework/managers/levels/CustomCurve.h"

#include <algorithm>

namespace Olvex::Framework::Modules {

void CustomCurve::PreCalculate(int maxLevel) {
    // The entry for level 0 makes the index equal to the level.
    preCalculated_ = {0};
    for (int level = 1; level <= maxLevel; ++level) preCalculated_.push_back(GetMaxValueOfLevel(level));
}

double CustomCurve::MaxValueOfLevel(int level) const {
    if (level < 1) return 0;
    const auto index = static_cast<size_t>(level);
    return index < preCalculated_.size() ? preCalculated_[index] : GetMaxValueOfLevel(level);
}

int CustomCurve::LevelOfValue(double value) const {
    if (value <= 0) return 0;
    if (preCalculated_.empty() || value > preCalculated_.back()) return GetLevelOfValue(value);
    // The search needs ends in ascending order. In a table of 0, 5, 10 the value 7 finds index 2,
    // so it is in level 2, with a percent of (7 - 5) / (10 - 5) = 0.4.
    const auto above = std::upper_bound(preCalculated_.begin(), preCalculated_.end(), value);
    return static_cast<int>(above - preCalculated_.begin());
}

int CustomCurve::LevelOfValue(double value, float& percent) const {
    const int level = LevelOfValue(value);
    const double from = MaxValueOfLevel(level - 1);
    const double to = MaxValueOfLevel(level);
    // A level without width would divide by zero.
    percent = to == from ? 0 : static_cast<float>((value - from) / (to - from));
    return level;
}

} // namespace Olvex::Framework::Modules
