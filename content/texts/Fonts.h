// The typefaces of the game, and the styles in which screens use them.
#pragma once

#include <vector>

#include "framework/text/Localization.h"

namespace Olvex::Content {

// The number is the id of its font in every language. Body is set in the text face, all others in the display face.
enum class TextStyle : uint8_t { Body, Small, Value, Button, Title, Hero };

inline constexpr int SmallestFontSize = 20; // no text is fitted below it: widen its box, or give it two lines

// Every one of them has the letters of all languages.
Framework::Localization::FontData FontOf(TextStyle style, Framework::Language language);
std::vector<Framework::Localization::FontData> FontsOf(Framework::Language language);

} // namespace Olvex::Content
