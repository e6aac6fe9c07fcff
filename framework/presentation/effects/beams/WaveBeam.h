// A beam along which a wave moves.
#pragma once

#include "engine/math/Curve.h"
#include "framework/core/values/MinMax.h"
#include "framework/presentation/effects/beams/Beam.h"

namespace Olvex::Framework::Effects {

class WaveBeam : public Beam {
public:
    Engine::Curve wave;
    float speed = 1;        // how much of the curve passes in a second
    float amplitude = 0.2f; // how much of the curve fits into a metre; not the wave's height
    bool noise = false;
    bool relativeNoise = true; // one random factor for the whole wave; false: each vertex is moved separately
    MinMax noiseFactor;
    float scale = 1;       // multiplies the wave's height
    bool pingPong = false; // the curve runs forwards and backwards in turn; false: it starts over

protected:
    void ValidateParameters() override;
    void UpdatePoints(std::span<float> values, size_t startIndex) override;
};

} // namespace Olvex::Framework::Effects
