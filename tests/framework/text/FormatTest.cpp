// Tests how numbers, prices and times are written.
#include "framework/text/Format.h"

#include <gtest/gtest.h>

#include "engine/math/Color.h"
#include "engine/storage/Assets.h"
#include "engine/time/TimeSpan.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"

namespace Format = Olvex::Framework::Format;
using Engine::TimeSpan;
using Olvex::Framework::Persian;

namespace {

// The parts are summed from days down to seconds, so Span(1, 4, 30, 0) is ((24 + 4) * 60 + 30) *
// 60 = 102,600 seconds. The 24.0 makes the sum a double, and parts may be negative.
TimeSpan Span(int days, int hours, int minutes, int seconds) {
    return TimeSpan::FromSeconds(((days * 24.0 + hours) * 60 + minutes) * 60 + seconds);
}

// Registers a table whose sole language is Persian. The tests above don't call this and expect the
// English forms.
void SpeakPersian() {
    Engine::Assets::Register<Olvex::Framework::Localization>(
        "Localization", [](auto& table) { table.languages = {{.language = Olvex::Framework::Language::Persian}}; });
}

} // namespace

TEST(Format, WritesNumbersAndPrices) {
    EXPECT_EQ(Format::Convert(1234), "1234");
    EXPECT_EQ(Format::Convert(-0.25f, "F2"), "-0.25");
    EXPECT_EQ(Format::Convert(2.5f), "2.5");
    EXPECT_EQ(Format::ConvertSigned(0), "0");
    EXPECT_EQ(Format::ConvertSigned(5), "+5");
    // The smallest int has no positive counterpart, so writing its digits by negating it as an int
    // would overflow.
    EXPECT_EQ(Format::ConvertSigned(INT32_MIN), "-2147483648");
    EXPECT_EQ(Format::ConvertSigned(-2.5f, "F1"), "-2.5");
    EXPECT_EQ(Format::ConvertPrice(1'234'567), "1,234,567");
    EXPECT_EQ(Format::ConvertPrice(-1'500), "-1,500");
    EXPECT_EQ(Format::ConvertPrice(0), "0");
    // A no-break space joins amount and unit, so that a line break can't part them.
    EXPECT_EQ(Format::ConvertMoney(25'000), "25,000\u00A0Toman");
    EXPECT_EQ(Format::GetOff(20), "20% off");
    EXPECT_EQ(Format::GetExtra(5), "+5");
}

TEST(Format, WritesTimes) {
    // 3,725 seconds are 1 hour, 2 minutes and 5 seconds. This form drops the hour, the next one
    // writes it.
    EXPECT_EQ(Format::TimeUnderHour(3'725), "02:05");
    EXPECT_EQ(Format::Time(3'725), "01:02:05");
    // 90,000 seconds are 25 hours. The full day is dropped, which leaves one hour.
    EXPECT_EQ(Format::Time(90'000), "01:00:00");
    EXPECT_EQ(Format::TimeFull(1.5f), "00:00:01:500");
    EXPECT_EQ(Format::TimeMinutes(5), "5m");

    // The second unit is the one right below the first and is left out when zero: a day and 30
    // minutes give "1d", not "1d, 30m".
    const std::pair<TimeSpan, const char*> cases[] = {
        {Span(1, 0, 30, 0), "1d"},     {Span(1, 4, 30, 0), "1d, 4h"}, {Span(0, 2, 0, 10), "2h"},
        {Span(0, 2, 5, 10), "2h, 5m"}, {Span(0, 0, 5, 0), "5m"},      {Span(0, 0, 5, 10), "5m, 10s"},
        {Span(0, 0, -1, -30), "-30s"}, {Span(0, 0, 0, 0), "0s"},
    };
    for (const auto& [span, text] : cases) EXPECT_EQ(Format::TimeShort(span), text);
}

TEST(Format, ColorsTexts) {
    EXPECT_EQ(Format::FormatColored("x", "#FF0000"), "<color=#FF0000>x</color>");
    EXPECT_EQ(Format::FormatColored("x", "FF0000"), "<color=#FF0000>x</color>");
    // Channels are clamped to 0 to 1 before they become hex: 1.7 gives FF, 0.5 gives 80 and -1
    // gives 00. Alpha isn't written, and the placeholder stays for a later formatting step.
    EXPECT_EQ(Format::FormatColored("{0}", Engine::Color(1.7f, 0.5f, -1, 0.2f)), "<color=#FF8000>{0}</color>");
}

TEST(Format, SpeaksPersian) {
    SpeakPersian();
    EXPECT_EQ(Format::Convert(-25), "-٢٥");
    EXPECT_EQ(Format::ConvertSigned(INT32_MIN), "-٢١٤٧٤٨٣٦٤٨");
    EXPECT_EQ(Format::Convert(-2.5f), "-٢.٥");
    EXPECT_EQ(Format::ConvertSigned(2.5f, "F1"), "+٢.٥");
    EXPECT_EQ(Format::Time(3'725), "٠١:٠٢:٠٥");
    // The unit stands left of the amount, because the text is stored as it is shown and read from
    // the right. The amount keeps its Latin digits here, unlike the other numbers in this test.
    EXPECT_EQ(Format::ConvertMoney(25'000), Persian::Convert("تومان") + "\u00A025,000");
    EXPECT_EQ(Format::GetOff(20), "٢٠% " + Persian::Convert("تخفیف"));

    const std::string day = Persian::Convert("روز"), hour = Persian::Convert("ساعت"),
                      minute = Persian::Convert("دقیقه"), second = Persian::Convert("ثانیه");
    // Here the smaller unit comes first in the string, so that the larger one is read first from
    // the right. Zero units between are skipped, unlike in English: a day and 30 minutes show both
    // day and minutes.
    const std::pair<TimeSpan, std::string> cases[] = {
        {Span(1, 0, 30, 0), minute + "\u00A0٣٠\u00A0," + day + "\u00A0١"},
        {Span(1, 0, 0, 10), second + "\u00A0١٠\u00A0," + day + "\u00A0١"},
        {Span(0, 2, 0, 10), second + "\u00A0١٠\u00A0," + hour + "\u00A0٢"},
        {Span(0, 0, 5, 0), minute + "\u00A0٥"},
        {Span(0, 0, 0, 0), second + "\u00A0٠"},
    };
    for (const auto& [span, text] : cases) EXPECT_EQ(Format::TimeShort(span), text);
}
