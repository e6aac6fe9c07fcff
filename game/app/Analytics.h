// Hooks for an analytics service. This build reports to none, so they do nothing.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Game::Analytics {

inline void RankUp(int /*level*/) {}
inline void SpendGold(std::string_view /*place*/, int64_t /*price*/) {}
inline void ViewAd(std::string_view /*adId*/) {}
inline void UnlockAchievement(std::string_view /*achievementId*/, int /*level*/) {}
inline void BuyPackage(std::string_view /*packageId*/) {}
inline void BuyWeapon(std::string_view /*weapon*/) {}
inline void BuyUnit(std::string_view /*unit*/) {}
inline void PageView(std::string_view /*pageName*/) {}

} // namespace Olvex::Game::Analytics
