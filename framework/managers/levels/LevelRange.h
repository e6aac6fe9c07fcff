// The arithmetic of levels that come in ranges, each with a step for every level.
#pragma once

#include <vector>

namespace Olvex::Framework::Modules {

struct LevelRange {
    int level = 0;      // the last one; the range begins after the one before
    float step = 0;     // what each level takes
    float stepPlus = 0; // by how much that grows from level to level

    double GetRange(int deltaLevel) const; // what its first levels take together

    // Over ranges in ascending order. Beyond them the last one goes on, its step growing anew, but no value is of a
    // level higher than its last.
    static double MaxValueOfLevel(const std::vector<LevelRange>& ranges, double startValue, int level);
    static int LevelOfValue(const std::vector<LevelRange>& ranges, double startValue, double value);
};

} // namespace Olvex::Framework::Modules
