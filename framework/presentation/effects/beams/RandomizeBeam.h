// A beam with random jags, like lightning.
#pragma once

#include "framework/core/values/MinMax.h"
#include "framework/presentation/effects/beams/Beam.h"

namespace Olvex::Framework::Effects {

class RandomizeBeam : public Beam {
public:
    MinMax amplitude{-0.2f, 0.2f}; // range of the sideways movement
    float maxTolerance = 0.1f;     // largest difference between neighbouring vertices

protected:
    void ValidateParameters() override;
    void UpdatePoints(std::span<float> values, size_t startIndex) override;
};

} // namespace Olvex::Framework::Effects
