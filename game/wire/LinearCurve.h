// Converts values such as experience into levels and back. Used by rules that the game and the service share.
#pragma once

#include "framework/managers/levels/LevelRange.h"

namespace Zub::Service {

struct LinearCurve {
    using LevelRange = Olvex::Framework::Modules::LevelRange;

    float startValue = 0;                                          // the value at which level 1 begins
    std::vector<LevelRange> levels{{199, 5}, {299, 8}, {399, 15}}; // in ascending order

    double MaxValueOfLevel(int level) const; // the value at which the level is complete; 0 below level 1
    int LevelOfValue(double value) const;    // 0 if the value isn't positive
    // `percent`: the part of the level that has been reached, 0..1.
    int LevelOfValue(double value, float& percent) const;
};

} // namespace Zub::Service
