/*
 * Turns colours into six-digit hexadecimal text and back, compares them within rounding error, and
 * decodes a stored date with a chosen fallback. HexToColor cuts the text into pairs and leaves
 * checking the digits to ReadByte, whose FormatError passes through to the caller. ParsDateTime
 * reads the device clock only if the date can't be decoded.
 */
#include "framework/core/values/ColorUtil.h"

#include <charconv>

#include "engine/base/Errors.h"
#include "engine/math/ByteColor.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "engine/time/DeviceClock.h"

namespace Olvex::Framework::ColorUtil {

using Engine::ByteColor;
using Engine::Color;
using Engine::Math::Approximately;

namespace {

uint8_t ReadByte(std::string_view digits) {
    digits = Engine::Trim(digits);
    uint8_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // from_chars stops at the first character that isn't a digit, so the end must be checked too:
    // "F#" would otherwise pass as 15. Empty digits report an error.
    if (error != std::errc() || end != digits.data() + digits.size()) {
        throw Engine::FormatError("not a hexadecimal byte: \"" + std::string(digits) + "\"");
    }
    return value;
}

} // namespace

std::string ColorToHex(const ByteColor& color) {
    return Engine::NumberText::Format("{0:X2}{1:X2}{2:X2}", color.r, color.g, color.b);
}

Color HexToColor(std::string_view text) {
    // This is only a lower limit. Characters after the sixth are ignored, so "FF800080" gives the
    // same colour as "FF8000".
    if (text.size() < 6) throw Engine::OutOfRange("a colour has six hexadecimal digits");
    return Color(ByteColor(ReadByte(text.substr(0, 2)), ReadByte(text.substr(2, 2)), ReadByte(text.substr(4, 2))));
}

bool ApproximatelyRGB(const Color& a, const Color& b) {
    return Approximately(a.r, b.r) && Approximately(a.g, b.g) && Approximately(a.b, b.b);
}

bool Approximately(const Color& a, const Color& b) { return ApproximatelyRGB(a, b) && Approximately(a.a, b.a); }

Engine::DateTime ParsDateTime(int64_t binary, DefaultDateTime otherwise) {
    using Engine::DateTime;
    if (const std::optional<DateTime> date = DateTime::TryFromBinary(binary)) return *date;
    switch (otherwise) {
        case DefaultDateTime::UtcNow:
            return Engine::DeviceClock::utcNow();
        case DefaultDateTime::UtcMin:
            return DateTime::Min.toUtc();
        case DefaultDateTime::Now:
            return Engine::DeviceClock::localNow();
        case DefaultDateTime::Min:
            break;
    }
    return DateTime::Min;
}

} // namespace Olvex::Framework::ColorUtil
