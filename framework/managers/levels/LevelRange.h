// A range of levels, and calculations with lists of such ranges.
#pragma once

#include <vector>

namespace Olvex::Framework::Modules {

struct LevelRange {
    int level = 0;      // the last level of the range, which begins after the previous one
    float step = 0;     // the value that each level takes
    float stepPlus = 0; // added to the step once for the first level, twice for the second, and so on

    double GetRange(int deltaLevel) const; // the value that the first `deltaLevel` levels take together

    // Ranges must be in ascending order. Levels beyond the last range get values by starting that range's steps again,
    // but LevelOfValue never returns more than its last level.
    static double MaxValueOfLevel(const std::vector<LevelRange>& ranges, double startValue, int level);
    static int LevelOfValue(const std::vector<LevelRange>& ranges, double startValue, double value);
};

} // namespace Olvex::Framework::Modules
