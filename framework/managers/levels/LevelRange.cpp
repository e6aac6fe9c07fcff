/*
 * Converts between levels and values over a list of ranges. Both directions walk the list and
 * carry along the last level and the total value of the ranges passed so far.
 */
#include "framework/managers/levels/LevelRange.h"

#include <algorithm>

#include "engine/math/Round.h"

namespace Olvex::Framework::Modules {

double LevelRange::GetRange(int deltaLevel) const {
    const double count = deltaLevel;
    // Sums the growing steps without a loop. Step 10 and stepPlus 2 give 12 + 14 + 16 = 42 for
    // three levels, the same as 3 * 10 + 4 * 3 * 0.5 * 2.
    return count * step + (count + 1) * count * 0.5 * stepPlus;
}

double LevelRange::MaxValueOfLevel(const std::vector<LevelRange>& ranges, double startValue, int level) {
    double value = startValue;
    int before = 0;
    for (const LevelRange& range : ranges) {
        // Takes the whole range or just the part up to `level`. For ranges of 199 levels at 5 and
        // 100 at 8, level 201 ends at 995 + 2 * 8 = 1011.
        value += range.GetRange(std::min(level, range.level) - before);
        if (level <= range.level) return value;
        before = range.level;
    }
    return ranges.empty() ? value : value + ranges.back().GetRange(level - before);
}

int LevelRange::LevelOfValue(const std::vector<LevelRange>& ranges, double startValue, double value) {
    double from = startValue;
    int before = 0;
    for (const LevelRange& range : ranges) {
        const double to = from + range.GetRange(range.level - before);
        if (value <= to) {
            if (range.stepPlus == 0) {
                const int level = Engine::Round::TowardsZero((value - from) / range.step + before + 1);
                // A value at the very end of the last range would give one level too many, and one
                // below the start would give too few.
                return std::min(std::max(level, before + 1), ranges.back().level);
            }
            int level = before + 1;
            while (level < range.level && value > from + range.GetRange(level - before)) ++level;
            return level;
        }
        before = range.level;
        from = to;
    }
    return before;
}

} // namespace Olvex::Framework::Modules
