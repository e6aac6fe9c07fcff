/*
 * Applies the LevelRange calculations to the curve's own list and start value, and offers the last
 * level of each range as a threshold.
 */
#include "framework/managers/levels/LinearCurve.h"

#include <algorithm>

namespace Olvex::Framework::Modules {

std::vector<int> LinearCurve::thresholds() const {
    std::vector<int> last;
    for (const LevelRange& range : levels) last.push_back(range.level);
    return last;
}

void LinearCurve::ValuesEdited() {
    // Limits each range by itself and doesn't sort them; the ascending order is up to the editor
    // of the list.
    for (LevelRange& range : levels) {
        range.level = std::max(range.level, 1);
        range.step = std::max(range.step, 0.0f);
    }
}

double LinearCurve::GetMaxValueOfLevel(int level) const {
    return LevelRange::MaxValueOfLevel(levels, startValue, level);
}

int LinearCurve::GetLevelOfValue(double value) const { return LevelRange::LevelOfValue(levels, startValue, value); }

} // namespace Olvex::Framework::Modules
