/*
 * Turns a drawn curve into level values and back. A level becomes a time by dividing it by
 * maxLevel, and Evaluate scales the curve's value at that time. The way back is a search through
 * the levels, since a drawn curve has no simple inverse.
 */
#include "framework/managers/levels/CurveSamples.h"

namespace Olvex::Framework::Modules {

double CurveSamples::Evaluate(float time) const {
    return curve.keys().empty() ? 0 : maxValue * curve.at(time) + startValue;
}

std::vector<int> CurveSamples::thresholds() const {
    std::vector<int> levels;
    // A step of 0 or less would never reach maxLevel.
    if (sampleStep <= 0) return levels;
    for (int level = sampleStep; level <= maxLevel; level += sampleStep) levels.push_back(level);
    return levels;
}

double CurveSamples::GetMaxValueOfLevel(int level) const {
    // With maxLevel 100, level 50 is read at time 0.5.
    return Evaluate(1 / static_cast<float>(maxLevel) * static_cast<float>(level));
}

int CurveSamples::GetLevelOfValue(double value) const {
    for (int level = 1; level <= 2 * maxLevel; ++level) { // the curve may continue beyond time 1
        // The first level that reaches the value wins, even if the curve falls again later.
        if (value <= GetMaxValueOfLevel(level)) return level;
    }
    return maxLevel;
}

} // namespace Olvex::Framework::Modules
