// Formats ranks, levels, days and other values as texts, with the words in the order that the language needs.
#pragma once

#include <string>
#include <string_view>

#include "game/database/Economy.h"
#include "game/state/WarcardNames.h"

namespace Engine {
struct Color;
}

namespace Olvex::Game::TextFormat {

inline constexpr std::string_view Highlight = "#00E1FF"; // the colour of highlighted words

std::string GetUnlockAtRank(int unlockRank);
std::string GetUnlockAtTier(int unlockTier);
std::string GetRank(int rank);
std::string GetTier(int tier);
std::string GetLevel(int level);
std::string GetShortLevel(int level);
std::string GetDivision(int id); // the highest id stands for division 1
std::string GetOrder(int order); // for a place in a table
std::string GetPercent(int percent);
std::string GetDay(int day);   // for example "Day 3"
std::string GetDays(int days); // for example "3 days"
std::string GetHours(int hours);
std::string GetWarcardType(WarcardType type); // "" for the player's own card
std::string GetCurrency(CurrencyType currency);
std::string_view NameOf(CurrencyType currency); // the name used in text keys and picture names; "" for invalid values
std::string InReadingOrder(const std::string& first, const std::string& second); // joined with a space
std::string WithColon(const std::string& name, const std::string& value);        // for example "Win Streak: 5"
std::string ColoredText(const Engine::Color& textColor, std::string_view text);
std::string WithSlash(float value); // for statistics: "1.50", in Persian "1/50"

} // namespace Olvex::Game::TextFormat
