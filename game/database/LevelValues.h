// Turns levels into values, in the same way for weapons, units and abilities.
#pragma once

#include <algorithm>

#include "engine/math/Round.h"
#include "framework/core/values/MinMax.h"
#include "framework/managers/EntityUpgrade.h"

namespace Olvex::Game {

// The position of a level between two others, 0 to 1. It is 1 if `to` is not above `from`.
inline float ShareOfLevels(int level, int from, int to) {
    return to <= from ? 1 : std::clamp(static_cast<float>(level - from) / static_cast<float>(to - from), 0.0f, 1.0f);
}

// The value at this share of the range, rounded down. The range's own Lerp rounds otherwise.
inline int ValueAt(const Framework::MinMaxInt& range, float share) {
    const Framework::MinMax ends{static_cast<float>(range.min), static_cast<float>(range.max)};
    return Engine::Round::Down(ends.min + ends.delta() * std::clamp(share, 0.0f, 1.0f));
}

// Keeps the values at the player's level and at the next one, and calculates them again only when his level has
// changed.
template <class UpgradeInfo>
class UpgradeInfoCache {
public:
    template <class InfoAt>
    const UpgradeInfo& Get(const Framework::Managers::EntityUpgrade& upgrade, const InfoAt& infoAt) {
        const int level = upgrade.currentLevel();
        if (level != level_) {
            info_ = {infoAt(level), infoAt(std::min(level + 1, upgrade.levelCount()))};
            level_ = level;
        }
        return info_;
    }

private:
    UpgradeInfo info_;
    int level_ = -1;
};

} // namespace Olvex::Game
