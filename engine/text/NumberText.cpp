/*
 * Converts numbers to text and back with its own rules for signs, separators and special values,
 * so that the locale plays no part. A finite number becomes a Decimal, which is rounded and laid
 * out plainly, with an exponent or by a picture; only hexadecimal output works on the bits
 * instead. FormatValues finds the placeholders in a text and fills them through TryParse and
 * ToText. Parse and TryParse share the Read overloads, which report an Outcome rather than throw,
 * and differ in what they make of a failure.
 */
#include "engine/text/NumberText.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/text/Text.h"

namespace Engine::NumberText {

namespace {

// More digits would show the binary rounding: 0.1f is really 0.10000000149..., which 7 digits turn
// into 0.1. In return, a text may not read back as the same number: the float 16777216 gives
// 1.677722E+07, which is 16777220.
constexpr int FloatDigits = 7;
constexpr int DoubleDigits = 15;

// A number as decimal digits: 0.DIGITS times ten to the power of `point`. Zero has no digits.
struct Decimal {
    bool negative = false;
    std::string digits = {};
    // 1200 is "12" with point 4, and 0.05 is "5" with point -1.
    int point = 0;

    // Rounds to so many digits, halves away from zero.
    void Round(int kept) {
        if (kept >= static_cast<int>(digits.size())) return Trim();
        // With a negative count the number is less than a tenth of the last kept place, so it
        // becomes zero. With 0 the first digit decides: 0.6 without decimals gives 1.
        const bool up = kept >= 0 && digits[static_cast<size_t>(kept)] >= '5';
        digits.resize(static_cast<size_t>(std::max(kept, 0)));
        if (up) {
            while (!digits.empty() && digits.back() == '9') digits.pop_back();
            // All kept digits were nines: 9.96 with one decimal keeps "99", which becomes "1" with
            // point 2, that is 10.
            if (digits.empty()) {
                digits = "1";
                ++point;
            } else {
                ++digits.back();
            }
        }
        Trim();
    }

    void Trim() {
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        // Zero must not keep its old point. For 0.04 in the pattern "0.#" that is -1, and Plain
        // would count one decimal and write 0.0 instead of 0.
        if (digits.empty()) point = 0;
    }

    int size() const { return static_cast<int>(digits.size()); }
};

Decimal FromInteger(bool negative, uint64_t magnitude) {
    Decimal decimal{negative, std::to_string(magnitude)};
    decimal.point = decimal.size();
    decimal.Trim();
    return decimal;
}

// A float arrives as a double, which holds it exactly; only the number of significant digits
// differs.
Decimal FromReal(double value, int significant) {
    Decimal decimal{std::signbit(value)};
    if (value == 0) return decimal;
    // Converts more digits than are kept, so that halves are rounded correctly.
    char text[48];
    char* end = std::to_chars(text, text + sizeof text, std::abs(value), std::chars_format::scientific, 30).ptr;
    char* mark = std::find(text, end, 'e');
    int exponent = 0;
    // from_chars accepts a minus but no plus.
    std::from_chars(mark[1] == '+' ? mark + 2 : mark + 1, end, exponent);
    decimal.digits.assign(1, text[0]).append(text + 2, mark);
    // 1234.5 is written as 1.2345 with zeros and e+03; the exponent 3 gives point 4.
    decimal.point = exponent + 1;
    decimal.Round(significant);
    return decimal;
}

struct Picture {
    int wholeDigits = 1; // at least
    int leastDecimals = 0;
    int mostDecimals = 0;
    bool grouped = false;
};

// Lays the digits out around the point, with zeros for all places outside the stored digits: "12"
// with point 4 gives 1200, and 5 with three whole digits gives 005.
std::string Plain(Decimal decimal, const Picture& picture) {
    decimal.Round(decimal.point + picture.mostDecimals);
    const auto digit = [&](int place) { return place >= 0 && place < decimal.size() ? decimal.digits[place] : '0'; };
    std::string text;
    // Decided after rounding, so that -0.001 with two decimals is 0.00 without a minus.
    if (decimal.negative && !decimal.digits.empty()) text += '-';
    // If the picture asks for no whole digits, 0.5 becomes .5, and zero without decimals becomes
    // an empty text.
    const int whole = std::max(decimal.point, picture.wholeDigits);
    for (int left = whole; left > 0; --left) {
        text += digit(decimal.point - left);
        // `left` still counts the digit just written, so a comma follows at 4, 7 and so on: 1,200.
        if (picture.grouped && left > 1 && left % 3 == 1) text += ',';
    }
    const int decimals = std::max(decimal.size() - decimal.point, picture.leastDecimals);
    if (decimals <= 0 || picture.mostDecimals == 0) return text;
    text += '.';
    for (int place = 0; place < decimals; ++place) text += digit(decimal.point + place);
    return text;
}

std::string General(const Decimal& decimal, int significant) {
    const int exponent = decimal.point - 1;
    if (decimal.digits.empty()) return "0";
    // Nothing is rounded away here: at exponent -4 the last significant digit is at most at
    // decimal place significant + 3.
    if (exponent >= -4 && exponent < significant) return Plain(decimal, {.mostDecimals = significant + 4});
    std::string text = decimal.negative ? "-" : "";
    text += decimal.digits[0];
    if (decimal.size() > 1) text.append(1, '.').append(decimal.digits, 1);
    text += exponent < 0 ? "E-" : "E+";
    const int size = std::abs(exponent);
    if (size < 10) text += '0';
    return text + std::to_string(size);
}

std::string Hexadecimal(uint64_t bits, int bytes, bool upper, int least) {
    // Negative numbers were widened to 64 bits with their sign. The mask brings an int8_t of -1
    // back to ff instead of sixteen f's. Eight bytes need no mask, and a shift by 64 would be
    // undefined.
    if (bytes < 8) bits &= (uint64_t{1} << (bytes * 8)) - 1;
    char digits[16];
    char* end = std::to_chars(digits, digits + sizeof digits, bits, 16).ptr;
    std::string text(static_cast<size_t>(std::max<std::ptrdiff_t>(least - (end - digits), 0)), '0');
    text.append(digits, end);
    if (upper) std::transform(text.begin(), text.end(), text.begin(), [](char c) { return c >= 'a' ? c - 32 : c; });
    return text;
}

FormatError Unsuitable(std::string_view format) {
    return FormatError("the format '" + std::string(format) + "' does not suit the number");
}

Picture ReadPicture(std::string_view format) {
    if (format.find_first_not_of("#0,.") != format.npos) throw Unsuitable(format);
    const size_t point = std::min(format.find('.'), format.size());
    const std::string_view whole = format.substr(0, point);
    const std::string_view decimals = format.substr(std::min(point + 1, format.size()));
    // Refuses a second point, and a comma among the decimals.
    if (decimals.find_first_not_of("#0") != decimals.npos) throw Unsuitable(format);
    Picture picture;
    picture.grouped = whole.find(',') != whole.npos;
    // From the first 0 on, # counts as a required digit too: "#0#" asks for two digits, "##,##"
    // for none.
    const size_t firstZero = std::min(whole.find('0'), whole.size());
    picture.wholeDigits = static_cast<int>(std::count(whole.begin() + firstZero, whole.end(), '0') +
                                           std::count(whole.begin() + firstZero, whole.end(), '#'));
    // The last 0 decides: "0.0#" has at least one decimal and at most two.
    picture.leastDecimals = static_cast<int>(decimals.rfind('0') + 1); // 0 if there is none
    picture.mostDecimals = static_cast<int>(decimals.size());
    return picture;
}

bool IsSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

std::string_view WithoutSpace(std::string_view text) {
    while (!text.empty() && IsSpace(text.front())) text.remove_prefix(1);
    while (!text.empty() && IsSpace(text.back())) text.remove_suffix(1);
    return text;
}

// Removes a sign from the text's beginning; true if it was a minus.
bool TakeSign(std::string_view& text) {
    if (text.empty() || (text.front() != '-' && text.front() != '+')) return false;
    const bool negative = text.front() == '-';
    text.remove_prefix(1);
    return negative;
}

enum class Outcome { Read, NotANumber, TooLarge };

// As only digits are let through, from_chars uses the whole text and can fail only by overflow.
// `value` is set only on success.
template <std::integral T>
Outcome Read(std::string_view text, T& value) {
    text = WithoutSpace(text);
    const bool negative = TakeSign(text);
    if (text.empty() || !std::all_of(text.begin(), text.end(), IsDigit)) return Outcome::NotANumber;
    uint64_t magnitude = 0;
    const std::errc error = std::from_chars(text.data(), text.data() + text.size(), magnitude).ec;
    const uint64_t limit = static_cast<uint64_t>(std::numeric_limits<T>::max());
    // One more than the maximum for signed types: -128 fits an int8_t, 128 doesn't. For unsigned
    // types the limit is 0, so "-0" is read and "-1" is too large.
    const uint64_t lowest = std::is_signed_v<T> ? limit + 1 : 0;
    if (error != std::errc() || magnitude > (negative ? lowest : limit)) return Outcome::TooLarge;
    value = static_cast<T>(negative ? 0 - magnitude : magnitude);
    return Outcome::Read;
}

// For a bool this plain function is preferred to the integral template above. Only the two words
// are read, not 1 or 0.
Outcome Read(std::string_view text, bool& value) {
    text = WithoutSpace(text);
    value = EqualIgnoringCase(text, "true");
    return value || EqualIgnoringCase(text, "false") ? Outcome::Read : Outcome::NotANumber;
}

// Builds a text that from_chars can read, since it knows neither a plus nor commas, and applies
// the sign at the end. NaN and Infinity must be spelled as ToText writes them.
template <std::floating_point T>
Outcome Read(std::string_view text, T& value) {
    text = WithoutSpace(text);
    if (text == "NaN") {
        value = std::numeric_limits<T>::quiet_NaN();
        return Outcome::Read;
    }
    const bool negative = TakeSign(text);
    const T sign = negative ? T(-1) : T(1);
    if (text == "Infinity") {
        value = sign * std::numeric_limits<T>::infinity();
        return Outcome::Read;
    }

    // Collects the digits without separators, and finds the decimal point and the first digit that isn't zero.
    std::string plain;
    // This and firstDigit are positions in `plain`, or -1 until found.
    int point = -1;
    int firstDigit = -1;
    bool anyDigit = false;
    size_t at = 0;
    for (; at < text.size(); ++at) {
        const char c = text[at];
        if (IsDigit(c)) {
            anyDigit = true;
            if (firstDigit < 0 && c != '0') firstDigit = static_cast<int>(plain.size());
        } else if (c == '.' && point < 0) {
            point = static_cast<int>(plain.size());
        } else if (c == ',' && anyDigit && point < 0) {
            // "1,234.5" is collected as "1234.5". A comma before the first digit or after the
            // point ends the loop instead, and the text is refused.
            continue;
        } else {
            break;
        }
        plain += c;
    }
    if (!anyDigit) return Outcome::NotANumber;
    if (point < 0) point = static_cast<int>(plain.size());
    int exponent = 0;
    if (at < text.size()) {
        if (text[at] != 'e' && text[at] != 'E') return Outcome::NotANumber;
        std::string_view power = text.substr(at + 1);
        const bool small = TakeSign(power);
        if (power.empty() || !std::all_of(power.begin(), power.end(), IsDigit)) return Outcome::NotANumber;
        // Keeps the exponent well inside an int, for the sum further down.
        constexpr int Beyond = 1'000'000'000;
        if (std::from_chars(power.data(), power.data() + power.size(), exponent).ec != std::errc()) exponent = Beyond;
        exponent = std::min(exponent, Beyond) * (small ? -1 : 1);
        plain += 'e' + std::to_string(exponent);
    }
    // Zero stays zero with whatever exponent, so "0e999" isn't too large. After this, firstDigit
    // is a real position.
    if (firstDigit < 0) {
        value = sign * 0;
        return Outcome::Read;
    }
    const std::errc error = std::from_chars(plain.data(), plain.data() + plain.size(), value).ec;
    if (error == std::errc::result_out_of_range) {
        // from_chars reports the same error at both ends of the range; the first digit's place and
        // the exponent tell which it was. "1e400" gives 1 - 0 + 400 = 401 and is too large,
        // "1e-400" gives -399 and becomes 0.
        if (point - firstDigit + exponent > 0) return Outcome::TooLarge;
        value = 0;
    }
    value *= sign;
    return Outcome::Read;
}

} // namespace

std::string ToText(const Value& value, std::string_view format) {
    // Texts, and so booleans, ignore the format, as do NaN and the infinities below.
    if (value.kind_ == Value::Kind::Text) return std::string(value.text_);
    const bool isInteger = value.kind_ == Value::Kind::Integer;
    const int significant = value.kind_ == Value::Kind::Float ? FloatDigits : DoubleDigits;
    if (!isInteger && !std::isfinite(value.real_)) {
        return std::isnan(value.real_) ? "NaN" : value.real_ < 0 ? "-Infinity" : "Infinity";
    }
    // 0 - bits_ gives the magnitude even of the lowest int64_t, which has no positive counterpart.
    // Reals are cut to their significant digits before a format rounds them: 2.675 is stored as
    // slightly less, but 15 digits make it 2.675 again, and "F2" gives 2.68.
    const Decimal decimal = isInteger ? FromInteger(value.negative_, value.negative_ ? 0 - value.bits_ : value.bits_)
                                      : FromReal(value.real_, significant);
    if (format.empty()) return isInteger ? Plain(decimal, {}) : General(decimal, significant);

    const char letter = format[0];
    if (std::string_view("DFXx").find(letter) == std::string_view::npos) return Plain(decimal, ReadPicture(format));
    // Used if the letter stands alone.
    int digits = letter == 'F' ? 2 : 1;
    const char* end = format.data() + format.size();
    // At most two characters may follow the letter, and they must be a number to the end. D and X
    // need a whole number, F takes any.
    if (format.size() > 3 || (format.size() > 1 && std::from_chars(format.data() + 1, end, digits).ptr != end) ||
        (letter != 'F' && !isInteger)) {
        throw Unsuitable(format);
    }
    if (letter == 'D') return Plain(decimal, {.wholeDigits = digits});
    if (letter == 'F') return Plain(decimal, {.leastDecimals = digits, .mostDecimals = digits});
    return Hexadecimal(value.bits_, value.bytes_, letter == 'X', digits);
}

std::string FormatValues(std::string_view format, std::initializer_list<Value> values) {
    std::string text;
    for (size_t at = 0; at < format.size(); ++at) {
        const char c = format[at];
        // Two equal braces give one and are passed together, so "{{0}}" becomes {0}. After the
        // last character substr is empty, so a brace there counts as single.
        if ((c != '{' && c != '}') || format.substr(at + 1, 1) == format.substr(at, 1)) {
            text += c;
            if (c == '{' || c == '}') ++at;
            continue;
        }
        const size_t close = c == '{' ? format.find('}', at) : format.npos;
        if (close == format.npos) {
            Log::Error("a single brace in the format '" + std::string(format) + "'");
            text += c;
            continue;
        }
        const std::string_view placeholder = format.substr(at, close + 1 - at);
        const std::string_view inside = format.substr(at + 1, close - at - 1);
        const size_t colon = std::min(inside.find(':'), inside.size());
        const std::optional<uint32_t> index = TryParse<uint32_t>(inside.substr(0, colon));
        try {
            // Thrown inside the try, so that a bad index ends like a format that ToText refuses:
            // logged, with the placeholder kept.
            if (!index || *index >= values.size()) throw FormatError("no value for it");
            text += ToText(values.begin()[*index], inside.substr(std::min(colon + 1, inside.size())));
        } catch (const FormatError& error) {
            Log::Error("can't fill " + std::string(placeholder) + " of '" + std::string(format) + "': " + error.what());
            text += placeholder;
        }
        // Continues behind the placeholder, so braces in an inserted value aren't interpreted.
        at = close;
    }
    return text;
}

// Doesn't tell a malformed text from a number that is too large; Parse does.
template <class T>
std::optional<T> TryParse(std::string_view text) {
    T value{};
    if (Read(text, value) != Outcome::Read) return std::nullopt;
    return value;
}

template <class T>
T Parse(std::string_view text) {
    T value{};
    switch (Read(text, value)) {
        case Outcome::NotANumber:
            throw FormatError("not a value of the right kind: '" + std::string(text) + "'");
        case Outcome::TooLarge:
            throw OverflowError("too large or too small: '" + std::string(text) + "'");
        case Outcome::Read:
            break;
    }
    return value;
}

// The templates are defined here and not in the header, so other files can use them only for the
// types listed below. With another type the program wouldn't link.
#define ENGINE_PARSE(type)                                         \
    template std::optional<type> TryParse<type>(std::string_view); \
    template type Parse<type>(std::string_view);
ENGINE_PARSE(int8_t)
ENGINE_PARSE(uint8_t)
ENGINE_PARSE(int16_t)
ENGINE_PARSE(uint16_t)
ENGINE_PARSE(int32_t)
ENGINE_PARSE(uint32_t)
ENGINE_PARSE(int64_t)
ENGINE_PARSE(uint64_t)
ENGINE_PARSE(float)
ENGINE_PARSE(double)
ENGINE_PARSE(bool)
#undef ENGINE_PARSE

} // namespace Engine::NumberText
