// Ranks, levels, days and kinds as the screens word them, in the order of words that the language has.
#pragma once

#include <string>
#include <string_view>

#include "game/database/Economy.h"
#include "game/state/WarcardNames.h"

namespace Engine {
struct Color;
}

namespace Olvex::Game::TextFormat {

inline constexpr std::string_view Highlight = "#00E1FF"; // of the words that matter in a text

std::string GetUnlockAtRank(int unlockRank);
std::string GetUnlockAtTier(int unlockTier);
std::string GetRank(int rank);
std::string GetTier(int tier);
std::string GetLevel(int level);
std::string GetShortLevel(int level);
std::string GetDivision(int id); // the highest id is division 1
std::string GetOrder(int order); // a place in a table
std::string GetPercent(int percent);
std::string GetDay(int day);   // "Day 3"
std::string GetDays(int days); // "3 days"
std::string GetHours(int hours);
std::string GetWarcardType(WarcardType type); // empty for the player's own card
std::string GetCurrency(CurrencyType currency);
std::string_view NameOf(CurrencyType currency); // in keys and the names of pictures; empty for what is none
std::string InReadingOrder(const std::string& first, const std::string& second); // with a space between
std::string ColoredText(const Engine::Color& textColor, std::string_view text);
std::string WithSlash(float value); // "1.50", in Persian "1/50": as statistics show them

} // namespace Olvex::Game::TextFormat
