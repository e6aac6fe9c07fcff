/*
 * Passes the two ends of a range to the engine's maths and random functions. The integer range
 * goes through floats where a fraction is involved; only Compare is worked out here.
 */
#include "framework/core/values/MinMax.h"

#include "engine/math/Math.h"
#include "engine/math/Round.h"
#include "engine/time/Random.h"

namespace Olvex::Framework {

namespace Math = Engine::Math;

float MinMax::Random() const { return Engine::Random::Range(min, max); }

float MinMax::Clamp(float value) const { return Math::Clamp(value, min, max); }

float MinMax::Lerp(float t) const { return Math::Lerp(min, max, t); }

float MinMax::LerpAngle(float t) const { return Math::LerpAngle(min, max, t); }

float MinMax::InverseLerp(float value) const { return Math::InverseLerp(min, max, value); }

// Both tests are strict, so a value equal to either end counts as within. For 2..5, the value 5
// gives 0 and 5.1 gives 1.
int MinMax::Compare(float value) const { return value > max ? 1 : value < min ? -1 : 0; }

int MinMaxInt::Random() const { return Engine::Random::Range(min, max); }

int MinMaxInt::Clamp(int value) const { return Math::Clamp(value, min, max); }

int MinMaxInt::Lerp(float t) const {
    // The blend is done in floats and then rounded: for 0..5 and t = 0.5 it is 2.5, which becomes
    // 2. Floats hold whole numbers exactly only up to 2^24.
    return Engine::Round::HalfToEven(Math::Lerp(static_cast<float>(min), static_cast<float>(max), t));
}

float MinMaxInt::InverseLerp(float value) const {
    return Math::InverseLerp(static_cast<float>(min), static_cast<float>(max), value);
}

int MinMaxInt::Compare(int value) const { return value > max ? 1 : value < min ? -1 : 0; }

} // namespace Olvex::Framework
