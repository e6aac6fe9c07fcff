// Converts colours to and from text, and compares them.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/math/Color.h"

namespace Engine {
class DateTime;
struct ByteColor;
} // namespace Engine

namespace Olvex::Framework::ColorUtil {

// Such as "FF8000", without the opacity.
std::string ColorToHex(const Engine::ByteColor& color);
// The colour is opaque. Throws OutOfRange if the text is too short, FormatError if it isn't hexadecimal.
Engine::Color HexToColor(std::string_view text);

// The colour with one channel replaced.
constexpr Engine::Color ChangeR(const Engine::Color& color, float r) { return {r, color.g, color.b, color.a}; }
constexpr Engine::Color ChangeG(const Engine::Color& color, float g) { return {color.r, g, color.b, color.a}; }
constexpr Engine::Color ChangeB(const Engine::Color& color, float b) { return {color.r, color.g, b, color.a}; }
constexpr Engine::Color ChangeA(const Engine::Color& color, float a) { return {color.r, color.g, color.b, a}; }

// Whether two colours are equal except for rounding errors.
bool ApproximatelyRGB(const Engine::Color& a, const Engine::Color& b);
bool Approximately(const Engine::Color& a, const Engine::Color& b); // compares the opacity, too

// ---- Two that have nothing to do with colours ----

enum class DefaultDateTime : int32_t { UtcNow, UtcMin, Now, Min };
// Returns `otherwise` if `binary` isn't a valid date.
Engine::DateTime ParsDateTime(int64_t binary, DefaultDateTime otherwise);

template <class... Args>
void ClearEventInvocations(Engine::Event<Args...>& event) {
    event.Clear();
}

} // namespace Olvex::Framework::ColorUtil
