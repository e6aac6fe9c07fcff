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

// The same, as each calls itself.
inline constexpr std::string_view OwnLanguageNames[] = {
    "English",  "فارسی",  "Français", "Deutsch",  "日本語",   "Ελληνικά", "Русский",
    "Italiano", "Polski", "한국어",   "简体中文", "繁體中文", "العربية",  "हिन्दी",
};

constexpr bool ReadsFromRightToLeft(Language language) {
    return language == Language::Persian || language == Language::Arabic;
}

} // namespace Olvex::Framework
