// Levels and the values that it takes to reach them.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Framework::Modules {

// Each level ends at a value, from which on the next one counts. Works with or without a table; a table is not renewed
// when the curve's numbers change.
class CustomCurve : public Engine::Component {
public:
    std::string name = "Curve";
    float startValue = 0; // where level 1 begins

    void PreCalculate(int maxLevel);

    double MaxValueOfLevel(int level) const;              // the value that ends it; 0 below level 1
    int LevelOfValue(double value) const;                 // 0 for a value that is not above 0
    int LevelOfValue(double value, float& percent) const; // and the part of the level that has been reached, 0..1

    virtual std::vector<int> thresholds() const = 0; // the levels that a designer looks at

protected:
    virtual double GetMaxValueOfLevel(int level) const = 0;
    virtual int GetLevelOfValue(double value) const = 0;

private:
    std::vector<double> preCalculated_; // by level, from 0
};

} // namespace Olvex::Framework::Modules
