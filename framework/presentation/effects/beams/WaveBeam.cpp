/*
 * Samples a repeating curve along the beam, shifted by the current time so that the wave travels.
 */
#include "framework/presentation/effects/beams/WaveBeam.h"

#include "engine/time/Time.h"

namespace Olvex::Framework::Effects {

void WaveBeam::ValidateParameters() {
    Beam::ValidateParameters();
    amplitude = std::max(amplitude, 0.001f);
}

void WaveBeam::UpdatePoints(std::span<float> values, size_t startIndex) {
    wave.before = wave.after = pingPong ? Engine::WrapMode::PingPong : Engine::WrapMode::Loop;
    const float stretch = noise ? noiseFactor.Random() : 0;
    // In units of the curve: 10 m at an amplitude of 0.2 span 2 units. Beam passes at least two
    // values, so the divisor isn't 0.
    const float step = length / static_cast<float>(values.size() - 1) * amplitude;
    for (size_t i = startIndex; i < values.size(); ++i) {
        float value = wave.at(step * static_cast<float>(i) + Engine::Time::now() * speed);
        if (noise) value += relativeNoise ? stretch * value : noiseFactor.Random();
        values[i] = value * scale;
    }
}

} // namespace Olvex::Framework::Effects
