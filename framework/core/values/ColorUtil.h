// Colours as texts, and how alike they are.
#pragma once

#include <string>
#include <string_view>

namespace Engine {
struct ByteColor;
struct Color;
} // namespace Engine

namespace Olvex::Framework::ColorUtil {

// "FF8000", without opacity.
std::string ColorToHex(const Engine::ByteColor& color);
// Opaque. OutOfRange for a text that is too short, FormatError for one that is no such number.
Engine::Color HexToColor(std::string_view text);

// Equal but for rounding.
bool ApproximatelyRGB(const Engine::Color& a, const Engine::Color& b);
bool Approximately(const Engine::Color& a, const Engine::Color& b); // their opacity too

} // namespace Olvex::Framework::ColorUtil
