// A level curve that a designer draws.
#pragma once

#include "engine/math/Curve.h"
#include "framework/managers/levels/CustomCurve.h"

namespace Olvex::Framework::Modules {

class CurveSamples : public CustomCurve {
public:
    Engine::Curve curve;         // its times and values usually run from 0 to 1
    int sampleStep = 5;          // levels between two thresholds
    int maxLevel = 100;          // the level at time 1 of the curve
    double maxValue = 1'000'000; // a factor for the curve's values; startValue is then added

    double Evaluate(float time) const; // 0 if the curve has no keys

    std::vector<int> thresholds() const override;

protected:
    double GetMaxValueOfLevel(int level) const override;
    int GetLevelOfValue(double value) const override; // maxLevel for values that the curve never reaches
};

} // namespace Olvex::Framework::Modules
