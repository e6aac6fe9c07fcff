// The colours that have names on the web, with channels rounded to tenths.
#pragma once

#include <cstdint>

#include "engine/math/Color.h"

namespace Olvex::Framework::PredefinedColors {

using Engine::Color;

// The channels of a colour that is packed into 32 bits, red in the lowest byte.
constexpr uint8_t GetR(uint32_t packed) { return static_cast<uint8_t>(packed); }
// The cast keeps only the lowest 8 bits after the shift. For 0x80402010 red is 0x10, green 0x20,
// blue 0x40 and alpha 0x80.
constexpr uint8_t GetG(uint32_t packed) { return static_cast<uint8_t>(packed >> 8); }
constexpr uint8_t GetB(uint32_t packed) { return static_cast<uint8_t>(packed >> 16); }
constexpr uint8_t GetA(uint32_t packed) { return static_cast<uint8_t>(packed >> 24); }
// Maps each byte to 0..1, so 255 becomes 1 and 51 becomes 0.2. Alpha is taken from the top byte:
// 0x000000FF is red with an alpha of 0, and opaque red is 0xFF0000FF. Unlike the constants below,
// the result isn't rounded to tenths.
constexpr Color GetColor(uint32_t packed) {
    return {GetR(packed) / 255.0f, GetG(packed) / 255.0f, GetB(packed) / 255.0f, GetA(packed) / 255.0f};
}

// The only constant here that gives a fourth channel. The others leave alpha to the default of
// Color.
inline constexpr Color Transparent{0, 0, 0, 0};
// Rounding makes some names equal, so a colour can't be traced back to one name. Here 240 / 255 =
// 0.94 becomes 0.9 and 248 / 255 = 0.97 becomes 1, the same as Azure and LightCyan.
inline constexpr Color AliceBlue{0.9f, 1, 1};
// Equal to Bisque, BlanchedAlmond and PapayaWhip after rounding.
inline constexpr Color AntiqueWhite{1, 0.9f, 0.8f};
// Another name for Cyan, on the web as well; change both together.
inline constexpr Color Aqua{0, 1, 1};
inline constexpr Color Aquamarine{0.5f, 1, 0.8f};
inline constexpr Color Azure{0.9f, 1, 1};
// Equal to Cornsilk, FloralWhite, Ivory, LightYellow, OldLace and SeaShell after rounding.
inline constexpr Color Beige{1, 1, 0.9f};
inline constexpr Color Bisque{1, 0.9f, 0.8f};
inline constexpr Color Black{0, 0, 0};
inline constexpr Color BlanchedAlmond{1, 0.9f, 0.8f};
inline constexpr Color Blue{0, 0, 1};
inline constexpr Color BlueViolet{0.5f, 0.2f, 0.9f};
inline constexpr Color Brown{0.6f, 0.2f, 0.2f};
inline constexpr Color BurlyWood{0.9f, 0.7f, 0.5f};
inline constexpr Color CadetBlue{0.4f, 0.6f, 0.6f};
// Equal to LawnGreen, whose green of 252 / 255 = 0.99 is rounded up to 1.
inline constexpr Color Chartreuse{0.5f, 1, 0};
inline constexpr Color Chocolate{0.8f, 0.4f, 0.1f};
inline constexpr Color Coral{1, 0.5f, 0.3f};
inline constexpr Color CornflowerBlue{0.4f, 0.6f, 0.9f};
inline constexpr Color Cornsilk{1, 1, 0.9f};
inline constexpr Color Crimson{0.9f, 0.1f, 0.2f};
inline constexpr Color Cyan{0, 1, 1};
// Equal to Navy: 139 / 255 = 0.55 and 128 / 255 = 0.50 both become 0.5.
inline constexpr Color DarkBlue{0, 0, 0.5f};
// Equal to Teal, for the same reason as DarkBlue and Navy.
inline constexpr Color DarkCyan{0, 0.5f, 0.5f};
inline constexpr Color DarkGoldenrod{0.7f, 0.5f, 0};
// Lighter than Gray, as on the web. From dark to light the greys are DimGray 0.4, Gray 0.5,
// DarkGray 0.7, LightGray and Silver 0.8, and Gainsboro 0.9.
inline constexpr Color DarkGray{0.7f, 0.7f, 0.7f};
inline constexpr Color DarkGreen{0, 0.4f, 0};
inline constexpr Color DarkKhaki{0.7f, 0.7f, 0.4f};
// Equal to Purple after rounding.
inline constexpr Color DarkMagenta{0.5f, 0, 0.5f};
inline constexpr Color DarkOliveGreen{0.3f, 0.4f, 0.2f};
// Green is 140 / 255 = 0.549, just below the limit for 0.6, which is what Orange has.
inline constexpr Color DarkOrange{1, 0.5f, 0};
inline constexpr Color DarkOrchid{0.6f, 0.2f, 0.8f};
// Equal to Maroon after rounding.
inline constexpr Color DarkRed{0.5f, 0, 0};
inline constexpr Color DarkSalmon{0.9f, 0.6f, 0.5f};
inline constexpr Color DarkSeaGreen{0.6f, 0.7f, 0.5f};
inline constexpr Color DarkSlateBlue{0.3f, 0.2f, 0.5f};
inline constexpr Color DarkSlateGray{0.2f, 0.3f, 0.3f};
inline constexpr Color DarkTurquoise{0, 0.8f, 0.8f};
inline constexpr Color DarkViolet{0.6f, 0, 0.8f};
inline constexpr Color DeepPink{1, 0.1f, 0.6f};
inline constexpr Color DeepSkyBlue{0, 0.7f, 1};
inline constexpr Color DimGray{0.4f, 0.4f, 0.4f};
inline constexpr Color DodgerBlue{0.1f, 0.6f, 1};
inline constexpr Color Firebrick{0.7f, 0.1f, 0.1f};
inline constexpr Color FloralWhite{1, 1, 0.9f};
inline constexpr Color ForestGreen{0.1f, 0.5f, 0.1f};
// Another name for Magenta, on the web as well; change both together.
inline constexpr Color Fuchsia{1, 0, 1};
inline constexpr Color Gainsboro{0.9f, 0.9f, 0.9f};
// Rounded to pure white, as are MintCream, Snow and WhiteSmoke. Text or shapes in one of them
// can't be seen on another.
inline constexpr Color GhostWhite{1, 1, 1};
inline constexpr Color Gold{1, 0.8f, 0};
inline constexpr Color Goldenrod{0.9f, 0.6f, 0.1f};
inline constexpr Color Gray{0.5f, 0.5f, 0.5f};
// Only half as bright as pure green, which is called Lime on the web.
inline constexpr Color Green{0, 0.5f, 0};
inline constexpr Color GreenYellow{0.7f, 1, 0.2f};
inline constexpr Color Honeydew{0.9f, 1, 0.9f};
inline constexpr Color HotPink{1, 0.4f, 0.7f};
inline constexpr Color IndianRed{0.8f, 0.4f, 0.4f};
inline constexpr Color Indigo{0.3f, 0, 0.5f};
inline constexpr Color Ivory{1, 1, 0.9f};
inline constexpr Color Khaki{0.9f, 0.9f, 0.5f};
inline constexpr Color Lavender{0.9f, 0.9f, 1};
inline constexpr Color LavenderBlush{1, 0.9f, 1};
inline constexpr Color LawnGreen{0.5f, 1, 0};
// Equal to LightGoldenrodYellow after rounding.
inline constexpr Color LemonChiffon{1, 1, 0.8f};
// Equal to LightSteelBlue after rounding.
inline constexpr Color LightBlue{0.7f, 0.8f, 0.9f};
inline constexpr Color LightCoral{0.9f, 0.5f, 0.5f};
inline constexpr Color LightCyan{0.9f, 1, 1};
inline constexpr Color LightGoldenrodYellow{1, 1, 0.8f};
inline constexpr Color LightGreen{0.6f, 0.9f, 0.6f};
// Equal to Silver: 211 / 255 = 0.83 and 192 / 255 = 0.75 both become 0.8.
inline constexpr Color LightGray{0.8f, 0.8f, 0.8f};
inline constexpr Color LightPink{1, 0.7f, 0.8f};
inline constexpr Color LightSalmon{1, 0.6f, 0.5f};
inline constexpr Color LightSeaGreen{0.1f, 0.7f, 0.7f};
inline constexpr Color LightSkyBlue{0.5f, 0.8f, 1};
// Red 119 / 255 = 0.47 and green 136 / 255 = 0.53 meet at 0.5, so only blue still stands out.
inline constexpr Color LightSlateGray{0.5f, 0.5f, 0.6f};
inline constexpr Color LightSteelBlue{0.7f, 0.8f, 0.9f};
inline constexpr Color LightYellow{1, 1, 0.9f};
inline constexpr Color Lime{0, 1, 0};
inline constexpr Color LimeGreen{0.2f, 0.8f, 0.2f};
// Equal to MistyRose after rounding.
inline constexpr Color Linen{1, 0.9f, 0.9f};
inline constexpr Color Magenta{1, 0, 1};
inline constexpr Color Maroon{0.5f, 0, 0};
inline constexpr Color MediumAquamarine{0.4f, 0.8f, 0.7f};
inline constexpr Color MediumBlue{0, 0, 0.8f};
inline constexpr Color MediumOrchid{0.7f, 0.3f, 0.8f};
inline constexpr Color MediumPurple{0.6f, 0.4f, 0.9f};
inline constexpr Color MediumSeaGreen{0.2f, 0.7f, 0.4f};
inline constexpr Color MediumSlateBlue{0.5f, 0.4f, 0.9f};
// One step of blue away from SpringGreen, which has 0.5.
inline constexpr Color MediumSpringGreen{0, 1, 0.6f};
inline constexpr Color MediumTurquoise{0.3f, 0.8f, 0.8f};
inline constexpr Color MediumVioletRed{0.8f, 0.1f, 0.5f};
inline constexpr Color MidnightBlue{0.1f, 0.1f, 0.4f};
inline constexpr Color MintCream{1, 1, 1};
inline constexpr Color MistyRose{1, 0.9f, 0.9f};
// Equal to NavajoWhite, PeachPuff and Wheat after rounding.
inline constexpr Color Moccasin{1, 0.9f, 0.7f};
inline constexpr Color NavajoWhite{1, 0.9f, 0.7f};
inline constexpr Color Navy{0, 0, 0.5f};
inline constexpr Color OldLace{1, 1, 0.9f};
inline constexpr Color Olive{0.5f, 0.5f, 0};
inline constexpr Color OliveDrab{0.4f, 0.6f, 0.1f};
inline constexpr Color Orange{1, 0.6f, 0};
inline constexpr Color OrangeRed{1, 0.3f, 0};
inline constexpr Color Orchid{0.9f, 0.4f, 0.8f};
inline constexpr Color PaleGoldenrod{0.9f, 0.9f, 0.7f};
inline constexpr Color PaleGreen{0.6f, 1, 0.6f};
// Equal to PowderBlue after rounding.
inline constexpr Color PaleTurquoise{0.7f, 0.9f, 0.9f};
inline constexpr Color PaleVioletRed{0.9f, 0.4f, 0.6f};
inline constexpr Color PapayaWhip{1, 0.9f, 0.8f};
inline constexpr Color PeachPuff{1, 0.9f, 0.7f};
inline constexpr Color Peru{0.8f, 0.5f, 0.2f};
inline constexpr Color Pink{1, 0.8f, 0.8f};
inline constexpr Color Plum{0.9f, 0.6f, 0.9f};
inline constexpr Color PowderBlue{0.7f, 0.9f, 0.9f};
inline constexpr Color Purple{0.5f, 0, 0.5f};
inline constexpr Color Red{1, 0, 0};
inline constexpr Color RosyBrown{0.7f, 0.6f, 0.6f};
inline constexpr Color RoyalBlue{0.3f, 0.4f, 0.9f};
inline constexpr Color SaddleBrown{0.5f, 0.3f, 0.1f};
inline constexpr Color Salmon{1, 0.5f, 0.4f};
inline constexpr Color SandyBrown{1, 0.6f, 0.4f};
inline constexpr Color SeaGreen{0.2f, 0.5f, 0.3f};
inline constexpr Color SeaShell{1, 1, 0.9f};
inline constexpr Color Sienna{0.6f, 0.3f, 0.2f};
inline constexpr Color Silver{0.8f, 0.8f, 0.8f};
inline constexpr Color SkyBlue{0.5f, 0.8f, 0.9f};
// Red 106 / 255 = 0.42 and green 90 / 255 = 0.35 both become 0.4.
inline constexpr Color SlateBlue{0.4f, 0.4f, 0.8f};
inline constexpr Color SlateGray{0.4f, 0.5f, 0.6f};
inline constexpr Color Snow{1, 1, 1};
inline constexpr Color SpringGreen{0, 1, 0.5f};
inline constexpr Color SteelBlue{0.3f, 0.5f, 0.7f};
inline constexpr Color Tan{0.8f, 0.7f, 0.5f};
inline constexpr Color Teal{0, 0.5f, 0.5f};
inline constexpr Color Thistle{0.8f, 0.7f, 0.8f};
inline constexpr Color Tomato{1, 0.4f, 0.3f};
inline constexpr Color Turquoise{0.3f, 0.9f, 0.8f};
// Differs from Plum only in green, by one step.
inline constexpr Color Violet{0.9f, 0.5f, 0.9f};
inline constexpr Color Wheat{1, 0.9f, 0.7f};
inline constexpr Color White{1, 1, 1};
inline constexpr Color WhiteSmoke{1, 1, 1};
inline constexpr Color Yellow{1, 1, 0};
inline constexpr Color YellowGreen{0.6f, 0.8f, 0.2f};

} // namespace Olvex::Framework::PredefinedColors
