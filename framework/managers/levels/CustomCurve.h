// The base class of curves that map values, such as experience, to levels.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// Each level ends at a certain value, where the next level begins. PreCalculate makes a table for faster answers. Call
// it again after changing the curve.
class CustomCurve : public Engine::Component {
public:
    std::string name = "Curve";
    float startValue = 0; // the value at which level 1 begins

    void PreCalculate(int maxLevel);

    double MaxValueOfLevel(int level) const;              // the value at which the level ends; 0 below level 1
    int LevelOfValue(double value) const;                 // 0 for values up to 0
    int LevelOfValue(double value, float& percent) const; // also sets `percent`, the progress within the level, 0 to 1

    virtual std::vector<int> thresholds() const = 0; // levels that are of interest to designers

protected:
    virtual double GetMaxValueOfLevel(int level) const = 0;
    virtual int GetLevelOfValue(double value) const = 0;

private:
    std::vector<double> preCalculated_; // the value at which each level ends, from level 0 on
};

} // namespace Olvex::Framework::Modules
