/*
 * Makes jags by a random walk in which each value is drawn near its predecessor and within the
 * amplitude.
 */
#include "framework/presentation/effects/beams/RandomizeBeam.h"

#include "engine/time/Random.h"

namespace Olvex::Framework::Effects {

void RandomizeBeam::ValidateParameters() {
    Beam::ValidateParameters();
    amplitude.max = std::max(amplitude.max, amplitude.min);
}

void RandomizeBeam::UpdatePoints(std::span<float> values, size_t startIndex) {
    for (size_t i = startIndex; i < values.size(); ++i) {
        const float previous = i == 0 ? 0 : values[i - 1];
        // After 0.15, the default settings allow 0.05 to 0.2. The first vertex is drawn around 0.
        values[i] =
            Engine::Random::Range(amplitude.Clamp(previous - maxTolerance), amplitude.Clamp(previous + maxTolerance));
    }
}

} // namespace Olvex::Framework::Effects
