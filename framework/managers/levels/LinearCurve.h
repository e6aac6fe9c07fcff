// A level curve made of ranges with a step for each level.
#pragma once

#include "framework/managers/levels/CustomCurve.h"
#include "framework/managers/levels/LevelRange.h"

namespace Olvex::Framework::Modules {

class LinearCurve : public CustomCurve {
public:
    // In ascending order. The last one goes on without end, its step growing anew.
    std::vector<LevelRange> levels{{199, 5}, {299, 8}, {399, 15}};

    std::vector<int> thresholds() const override;
    void ValuesEdited() override;

protected:
    double GetMaxValueOfLevel(int level) const override;
    int GetLevelOfValue(double value) const override; // no higher than the last range
};

} // namespace Olvex::Framework::Modules
