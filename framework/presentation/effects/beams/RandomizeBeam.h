// A jagged beam, like lightning.
#pragma once

#include "framework/core/values/MinMax.h"
#include "framework/presentation/effects/beams/Beam.h"

namespace Olvex::Framework::Effects {

class RandomizeBeam : public Beam {
public:
    MinMax amplitude{-0.2f, 0.2f}; // how far it strays to the sides
    float maxTolerance = 0.1f;     // from one vertex to the next

protected:
    void ValidateParameters() override;
    void UpdatePoints(std::span<float> values, size_t startIndex) override;
};

} // namespace Olvex::Framework::Effects
