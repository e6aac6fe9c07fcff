/*
 * Computes two prices that depend on time.
 */
#include "game/database/Costs.h"

#include "engine/math/Round.h"
#include "framework/core/UniversalTime.h"

namespace Olvex::Game {

uint8_t Costs::GetCostCounter(const Engine::DateTime& lastChange, uint8_t max) {
    constexpr float Week = 604'800; // seconds
    const auto elapsed = static_cast<float>((Framework::UniversalTime::now() - lastChange).totalSeconds());
    // With `max` 5, half a week gives 2.5, which rounds to 2.
    return Engine::Round::HalfToEven<uint8_t>(std::max((1 - std::max(elapsed, 0.0f) / Week) * max, 1.0f));
}

int TimeToGoldConvertor::Convert(float seconds) const {
    // By default an hour gives 90 to the power of 0.72, about 25.5, so 25.
    return std::max(Engine::Round::Down(std::pow(timeFactor * seconds, powerFactor)), 1);
}

} // namespace Olvex::Game
