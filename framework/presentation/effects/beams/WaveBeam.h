// A beam along which a wave travels.
#pragma once

#include "engine/math/Curve.h"
#include "framework/core/values/MinMax.h"
#include "framework/presentation/effects/beams/Beam.h"

namespace Olvex::Framework::Effects {

class WaveBeam : public Beam {
public:
    Engine::Curve wave;
    float speed = 1;        // how far the curve moves on in a second
    float amplitude = 0.2f; // how much of the curve a metre shows; not its height
    bool noise = false;
    bool relativeNoise = true; // the whole wave is stretched by one draw, else each vertex is moved by its own
    MinMax noiseFactor;
    float scale = 1;       // times the curve's height
    bool pingPong = false; // the curve goes there and back, else it starts over

protected:
    void ValidateParameters() override;
    void UpdatePoints(std::span<float> values, size_t startIndex) override;
};

} // namespace Olvex::Framework::Effects
