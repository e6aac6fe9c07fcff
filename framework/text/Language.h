// The languages that the game can be shown in.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Framework {

// The numbers are stored, and data kept for each language is told apart by them.
enum class Language : int32_t {
    English,
    Persian,
    French,
    German,
    Japanese,
    Greek,
    Russian,
    Italian,
    Polish,
    Korean,
    ChineseSimplified,
    ChineseTraditional,
    Arabic,
    Hindi
};

// By number, as the player chooses among them.
inline constexpr std::string_view LanguageNames[] = {
    "English", "Persian", "French", "German", "Japanese",           "Greek",
    "Russian", "Italian", "Polish", "Korean", "Chinese_Simplified", "Chinese_Traditional",
    "Arabic",  "Hindi",
};

} // namespace Olvex::Framework
