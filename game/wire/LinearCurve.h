// Levels and the values that it takes to reach them, for the rules that game and service share.
#pragma once

#include "framework/managers/levels/LevelRange.h"

namespace Zub::Service {

struct LinearCurve {
    using LevelRange = Olvex::Framework::Modules::LevelRange;

    float startValue = 0;                                          // where level 1 begins
    std::vector<LevelRange> levels{{199, 5}, {299, 8}, {399, 15}}; // in ascending order

    double MaxValueOfLevel(int level) const;              // the value that completes it; 0 below level 1
    int LevelOfValue(double value) const;                 // 0 for a value that is not above 0
    int LevelOfValue(double value, float& percent) const; // and the part of the level that has been reached, 0..1
};

} // namespace Zub::Service
