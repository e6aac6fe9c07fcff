/*
 * Prices a waiting time by straight lines between fixed points, so the price has no jumps where
 * two lines meet.
 */
#include "framework/managers/levels/GemFormula.h"

#include "engine/math/Round.h"

namespace Olvex::Framework::Modules {

int GemFormula::GetGem(float timeInSeconds) const {
    constexpr float Minute = 60;
    constexpr float Hour = 60 * Minute;
    constexpr float Day = 24 * Hour;
    if (timeInSeconds <= 0) return 0;
    if (timeInSeconds <= Minute) return oneMinite;

    const auto between = [&](float from, int fromGems, float to, int toGems) {
        // Only the part above `fromGems` is rounded up. With the default prices, 1830 seconds give
        // 1770 * 19 / 3540 = 9.5, rounded up to 10, plus 1: 11 gems.
        const float rate = static_cast<float>(toGems - fromGems) / (to - from);
        return fromGems + Engine::Round::Up((timeInSeconds - from) * rate);
    };
    if (timeInSeconds <= Hour) return between(Minute, oneMinite, Hour, oneHour);
    if (timeInSeconds <= Day) return between(Hour, oneHour, Day, oneDay);
    if (timeInSeconds <= 7 * Day) return between(Day, oneDay, 7 * Day, oneWeek);
    // There is no upper limit: 60 days cost 1000 + 2996 = 3996 gems by default.
    return between(7 * Day, oneWeek, 30 * Day, oneMonth);
}

} // namespace Olvex::Framework::Modules
