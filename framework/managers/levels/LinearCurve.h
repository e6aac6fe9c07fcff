// A level curve that consists of ranges, each with its own steps (see LevelRange).
#pragma once

#include "framework/managers/levels/CustomCurve.h"
#include "framework/managers/levels/LevelRange.h"

namespace Olvex::Framework::Modules {

class LinearCurve : public CustomCurve {
public:
    // In ascending order. Levels beyond the last range continue with its steps.
    std::vector<LevelRange> levels{{199, 5}, {299, 8}, {399, 15}};

    std::vector<int> thresholds() const override;
    void ValuesEdited() override;

protected:
    double GetMaxValueOfLevel(int level) const override;
    int GetLevelOfValue(double value) const override; // at most the last level of the last range
};

} // namespace Olvex::Framework::Modules
