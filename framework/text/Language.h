// The languages that the game supports.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Framework {

// These numbers are stored, also as keys for data of each language: don't change them.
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

// Indexed by Language, in English.
inline constexpr std::string_view LanguageNames[] = {
    "English", "Persian", "French", "German", "Japanese",           "Greek",
    "Russian", "Italian", "Polish", "Korean", "Chinese_Simplified", "Chinese_Traditional",
    "Arabic",  "Hindi",
};

// Indexed by Language, each in its own language.
inline constexpr std::string_view OwnLanguageNames[] = {
    "English",  "فارسی",  "Français", "Deutsch",  "日本語",   "Ελληνικά", "Русский",
    "Italiano", "Polski", "한국어",   "简体中文", "繁體中文", "العربية",  "हिन्दी",
};

constexpr bool ReadsFromRightToLeft(Language language) {
    return language == Language::Persian || language == Language::Arabic;
}

} // namespace Olvex::Framework
