/*
 * Turns numbers, times, prices and coloured texts into strings for labels. Most functions first
 * build a plain text and then pass it through Convert, which changes it only if the selected
 * language is Persian. Units of time and money take their pattern from the general dictionary,
 * with a built-in one as the fallback, while Persian uses the words stored here. The language is
 * asked for at each call, so a result that was kept doesn't follow a later change of language.
 */
#include "framework/text/Format.h"

#include "engine/math/ByteColor.h"
#include "engine/text/NumberText.h"
#include "engine/time/TimeSpan.h"
#include "framework/core/values/ColorUtil.h"
#include "framework/text/Dictionary.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"

namespace Olvex::Framework::Format {

namespace {

namespace NumberText = Engine::NumberText;
using Engine::TimeSpan;
using NumberText::ToText;

// One unit of time in its two forms: a pattern with a place for the number, and a bare Persian
// word that InUnit joins to the number itself.
struct Unit {
    std::string_view key; // the text's key for languages other than Persian
    std::string_view format;
    std::string_view persian;
};
constexpr Unit Day{"DaysShort", "{0}d", "روز"};
constexpr Unit Hour{"HoursShort", "{0}h", "ساعت"};
constexpr Unit Minute{"MinutesShort", "{0}m", "دقیقه"};
constexpr Unit Second{"SecondsShort", "{0}s", "ثانیه"};
constexpr std::string_view Toman = "تومان";
constexpr std::string_view Discount = "تخفیف";

bool isPersian() { return Localization::selectedLanguage() == Language::Persian; }

template <class Number>
std::string ConvertNumber(Number value) {
    return isPersian() ? Persian::Convert(value) : ToText(value);
}

// The game's text with this key, or `usual` if there is none.
std::string_view FormatUnder(std::string_view key, std::string_view usual) {
    // Asks the dictionary directly instead of calling GetText, so a missing key falls back to
    // `usual` without being reported as a missing text. The returned view points into the
    // dictionary and is meant for use at once.
    const Dictionary* texts = Localization::Instance().GetDictionary(Localization::GeneralTexts);
    return texts && texts->HasKey(key) ? std::string_view(texts->GetValue(key)) : usual;
}

// Texts are stored in the order in which they are drawn, so the number follows. No line ends between the two.
std::string PersianUnit(std::string_view unit) { return Persian::Convert(unit) + "\u00A0"; }

std::string InUnit(int32_t value, const Unit& unit) {
    // The word comes first in the string and the number last, the reverse of a pattern such as
    // "{0}m", which gives "5m" for 5.
    if (isPersian()) return PersianUnit(unit.persian) + Persian::Convert(value);
    return NumberText::Format(FormatUnder(unit.key, unit.format), value);
}

// Expects a text without a sign. A sign of 0 adds nothing, which is how zero stays "0".
std::string WithSign(const std::string& text, int sign) { return sign > 0 ? "+" + text : sign < 0 ? "-" + text : text; }

} // namespace

std::string Convert(int32_t value) { return ConvertNumber(value); }
std::string Convert(uint32_t value) { return ConvertNumber(value); }
std::string Convert(int64_t value) { return ConvertNumber(value); }

std::string Convert(std::string_view text) { return isPersian() ? Persian::Convert(text) : std::string(text); }

std::string WordWrap(std::string_view text, int maxCharPerLine) {
    // Depends on the reading direction set in the language table, not on Persian alone.
    return Localization::isRightToLeft() ? Persian::WordWrap(text, maxCharPerLine) : std::string(text);
}

std::string Convert(float value, std::string_view format) {
    // The digits are converted without the minus, which is then put in front: -2.5 becomes "2.5"
    // and then "-2.5".
    return WithSign(Convert(ToText(value < 0 ? -value : value, format)), value < 0 ? -1 : 0);
}

std::string ConvertSigned(int32_t value) {
    const auto size = std::abs(static_cast<int64_t>(value)); // the absolute value of the lowest int32_t needs more bits
    return WithSign(Convert(size), value > 0 ? 1 : value < 0 ? -1 : 0);
}

std::string ConvertSigned(float value, std::string_view format) {
    // The inner call gets a value that isn't negative and so adds no sign of its own. Otherwise -5
    // would get two.
    return WithSign(Convert(std::abs(value), format), value > 0 ? 1 : value < 0 ? -1 : 0);
}

std::string TimeUnderHour(double duration) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    // minutes() is the part within the hour: 3725 seconds are 1 hour, 2 minutes and 5 seconds, and
    // give "02:05".
    return Convert(NumberText::Format("{0:D2}:{1:D2}", span.minutes(), span.seconds()));
}

std::string Time(double duration) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    return Convert(NumberText::Format("{0:D2}:{1:D2}:{2:D2}", span.hours(), span.minutes(), span.seconds()));
}

std::string TimeFull(float duration) {
    const TimeSpan span = TimeSpan::FromSeconds(duration);
    return Convert(NumberText::Format("{0:D2}:{1:D2}:{2:D2}:{3:D3}", span.hours(), span.minutes(), span.seconds(),
                                      span.milliseconds()));
}

// Lists the parts from the largest unit to the smallest and starts at the first that is at least
// 1. Other languages add only the unit directly below it, Persian the next one that isn't 0. For 1
// day, 0 hours and 5 minutes, others show "1d", while Persian shows the day and the 5 minutes.
std::string TimeShort(TimeSpan span) {
    const std::pair<int, Unit> parts[] = {
        {span.days(), Day}, {span.hours(), Hour}, {span.minutes(), Minute}, {span.seconds(), Second}};
    const auto isThere = [](const auto& part) { return part.first >= 1; };
    // The search stops before the seconds. If no larger unit is there, it returns the seconds
    // themselves, so a span of zero gives "0s" and `largest` can always be read.
    const auto largest = std::find_if(std::begin(parts), std::end(parts) - 1, isThere);
    const auto next = largest + 1;
    const std::string first = InUnit(largest->first, largest->second);
    if (!isPersian()) {
        // When the seconds are the largest unit, `next` is the end and must not be read, so this
        // test comes first.
        if (next == std::end(parts) || !isThere(*next)) return first;
        return NumberText::Format(FormatUnder("TimesShort", "{0}, {1}"), first, InUnit(next->first, next->second));
    }
    // In Persian the next unit that isn't 0 is added, to the left.
    const auto smaller = std::find_if(next, std::end(parts), isThere);
    return smaller == std::end(parts) ? first : InUnit(smaller->first, smaller->second) + "\u00A0," + first;
}

// The whole number goes into one unit without being split: 90 gives "90s", not a minute and a
// half.
std::string TimeSeconds(int32_t seconds) { return InUnit(seconds, Second); }
std::string TimeMinutes(int32_t minutes) { return InUnit(minutes, Minute); }
std::string TimeHours(int32_t hours) { return InUnit(hours, Hour); }

// Zero is handled apart because a pattern made only of # has no place that demands a digit.
std::string ConvertPrice(int64_t value) { return value == 0 ? "0" : ToText(value, "##,##"); }

std::string ConvertMoney(int32_t value) {
    // The amount comes from ConvertPrice and isn't passed through Persian::Convert. Only the word
    // is.
    if (isPersian()) return PersianUnit(Toman) + ConvertPrice(value);
    return NumberText::Format(FormatUnder("Tomans", "{0}\u00A0Toman"), ConvertPrice(value));
}

std::string GetExtra(int32_t extra) { return "+" + Convert(extra); }

std::string GetOff(int32_t off) { return Convert(off) + "% " + (isPersian() ? Persian::Convert(Discount) : "off"); }

std::string FormatColored(std::string_view text, std::string_view colorHex) {
    // Both patterns end up with exactly one #: "FF8000" and "#FF8000" give the same tag.
    return NumberText::Format(colorHex.starts_with('#') ? "<color={0}>{1}</color>" : "<color=#{0}>{1}</color>",
                              colorHex, text);
}

std::string FormatColored(std::string_view text, const Engine::Color& color) {
    return FormatColored(text, ColorUtil::ColorToHex(Engine::ByteColor(color)));
}

} // namespace Olvex::Framework::Format
