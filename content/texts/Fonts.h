// The fonts of the game, and the text styles that screens use.
#pragma once

#include <vector>

#include "framework/text/Localization.h"

namespace Olvex::Content {

// The value is also the font's id in every language. Body uses the font for long texts, all others the one for
// headings.
enum class TextStyle : uint8_t { Body, Small, Value, Button, Title, Hero };

inline constexpr int SmallestFontSize = 20; // texts aren't shrunk below it: use a wider box, or two lines
// Except for what players make as long as they like: names as wide as "WWWWWWWWWWWWWWW", and what they have saved in
// years. It mustn't cover what is beside it.
inline constexpr int SmallestOwnSize = 15;

// These fonts contain the letters of all languages.
Framework::Localization::FontData FontOf(TextStyle style, Framework::Language language);
std::vector<Framework::Localization::FontData> FontsOf(Framework::Language language);

} // namespace Olvex::Content
