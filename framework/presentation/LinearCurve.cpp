/*
 * Maps levels to values and back by walking through ranges of steps, each of which may grow from
 * level to level. Both directions keep the end of the previous range, as a level and as a value,
 * and measure the next range from there.
 */
#include "framework/presentation/LinearCurve.h"

#include <algorithm>

#include "engine/math/Round.h"

namespace Olvex::Framework::Modules {

double LinearCurve::LevelRange::GetRange(int deltaLevel) const {
    const double count = deltaLevel;
    // The k-th level takes step + k * stepPlus, summed here in closed form. Five levels with step
    // 100 and stepPlus 10 take 500 + 15 * 10 = 650.
    return count * step + (count + 1) * count * 0.5 * stepPlus;
}

std::vector<int> LinearCurve::thresholds() const {
    std::vector<int> last;
    for (const LevelRange& range : levels) last.push_back(range.level);
    return last;
}

void LinearCurve::ValuesEdited() {
    for (LevelRange& range : levels) {
        range.level = std::max(range.level, 1);
        range.step = std::max(range.step, 0.0f);
    }
}

double LinearCurve::GetMaxValueOfLevel(int level) const {
    double value = startValue;
    int before = 0;
    for (const LevelRange& range : levels) {
        value += range.GetRange(std::min(level, range.level) - before);
        if (level <= range.level) return value;
        before = range.level;
    }
    // Beyond the last range its steps begin anew, so any growth by stepPlus starts again from its
    // first level.
    return levels.empty() ? value : value + levels.back().GetRange(level - before);
}

int LinearCurve::GetLevelOfValue(double value) const {
    double from = startValue;
    int before = 0;
    for (const LevelRange& range : levels) {
        const double to = from + range.GetRange(range.level - before);
        if (value <= to) {
            if (range.stepPlus == 0) {
                // With equal steps a division replaces the search. In a second range from level 11
                // with step 8, a value 20 above the range's start gives 2.5 + 10 + 1, so level 13.
                // Values below the start are held at the range's first level.
                return std::max(Engine::Round::TowardsZero((value - from) / range.step + before + 1), before + 1);
            }
            // Growing steps are searched upwards, one level at a time.
            int level = before + 1;
            while (level < range.level && value > from + range.GetRange(level - before)) ++level;
            return level;
        }
        before = range.level;
        from = to;
    }
    // Values beyond all ranges give the last level, or 0 if there are no ranges.
    return before;
}

} // namespace Olvex::Framework::Modules
