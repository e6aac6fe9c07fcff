// A level curve that follows a drawn line.
#pragma once

#include "engine/math/Curve.h"
#include "framework/managers/levels/CustomCurve.h"

namespace Olvex::Framework::Modules {

class CurveSamples : public CustomCurve {
public:
    Engine::Curve curve;         // as a rule from 0 to 1, over 0 to 1
    int sampleStep = 5;          // from threshold to threshold
    int maxLevel = 100;          // ends where the line reaches time 1
    double maxValue = 1'000'000; // what the line's 1 stands for

    double Evaluate(float time) const; // 0 without a line

    std::vector<int> thresholds() const override;

protected:
    double GetMaxValueOfLevel(int level) const override;
    int GetLevelOfValue(double value) const override; // the highest level for a value that the line never reaches
};

} // namespace Olvex::Framework::Modules
