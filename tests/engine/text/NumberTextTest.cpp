// Tests how numbers are written as text and read from it.
#include "engine/text/NumberText.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"

using namespace Engine;
using NumberText::Format;
using NumberText::Parse;
using NumberText::ToText;
using NumberText::TryParse;

namespace {

// Equal to nothing, not even itself, so reading it back is tested with isnan.
constexpr double NaN = std::numeric_limits<double>::quiet_NaN();
constexpr double Infinite = std::numeric_limits<double>::infinity();

struct Case {
    // Keeps the type of the number, which decides the digits: 0.1f and 0.1 are different cases.
    NumberText::Value value;
    const char* format;
    const char* text;
};

} // namespace

TEST(NumberText, WritesNumbers) {
    // Without a format a float gets 7 significant digits and a double 15. So 1234567 is written in
    // full, while 12345678 needs an eighth digit and becomes 1.234568E+07. The same limit turns
    // 0.1 + 0.2 into 0.3. Small numbers change to an exponent below 0.0001.
    const Case cases[] = {
        {0, "", "0"},
        {-15, "", "-15"},
        {std::numeric_limits<int64_t>::min(), "", "-9223372036854775808"},
        {std::numeric_limits<uint64_t>::max(), "", "18446744073709551615"},
        {uint8_t{65}, "", "65"},
        {true, "", "True"},

        {0.0f, "", "0"},
        {-0.0f, "", "0"},
        {0.1f, "", "0.1"},
        {-123.4567f, "", "-123.4567"},
        {1234567.0f, "", "1234567"},
        {12345678.0f, "", "1.234568E+07"},
        {16777216.0f, "", "1.677722E+07"},
        {9999999.5f, "", "1E+07"},
        {0.0001f, "", "0.0001"},
        {0.00001f, "", "1E-05"},
        {std::numeric_limits<float>::max(), "", "3.402823E+38"},
        {0.1, "", "0.1"},
        {0.1 + 0.2, "", "0.3"},
        {1.0 / 3, "", "0.333333333333333"},
        {123456789012345.0, "", "123456789012345"},
        {1234567890123456.0, "", "1.23456789012346E+15"},
        {0.00012345678901234567, "", "0.000123456789012346"},
        {-1e-300, "", "-1E-300"},
        {NaN, "F2", "NaN"},
        {-Infinite, "", "-Infinity"},

        {7, "D2", "07"},
        {-7, "D3", "-007"},
        {1234, "D2", "1234"},
        {5, "F2", "5.00"},
        {2.5f, "F1", "2.5"},
        {0.25f, "F1", "0.3"},
        {2.675f, "F2", "2.68"}, // the float is a little lower than its text
        {1.005, "F2", "1.01"},
        {99.996f, "F2", "100.00"},
        {0.5f, "F0", "1"},
        {-0.001f, "F2", "0.00"},
        {0.004f, "F1", "0.0"},
        {0.06f, "F1", "0.1"},
        {1e20, "F1", "100000000000000000000.0"},
        {10, "X2", "0A"},
        {255, "x", "ff"},
        {-1, "x", "ffffffff"},

        {999, "##,##", "999"},
        {1234567, "##,##", "1,234,567"},
        {-1500, "##,##", "-1,500"},
        {0, "##,##", ""},
        {42, "000000", "000042"},
        {12.345, "0.##", "12.35"},
        {12.5, "0.##", "12.5"},
        {12.001, "0.##", "12"},
        {0.5, "0.##", "0.5"},
        {1234.5, "#,##0.00", "1,234.50"},
    };
    // Rounding follows the decimal digits and takes halves away from zero: 1.005 with F2 gives
    // 1.01, although the stored double is slightly lower. What rounds to zero loses its minus
    // sign, as -0.001 does. A # leaves out a digit that isn't needed, so 0 with "##,##" is empty
    // and 12.001 with "0.##" loses even its point.
    for (const Case& each : cases) EXPECT_EQ(ToText(each.value, each.format), each.text) << each.format;
    // D and X suit whole numbers only, and the others are no valid formats. Each throws instead of
    // falling back to the plain form.
    for (const char* unsuitable : {"D2", "X2", "Q", "F2x", "0.0.0", "0;0"}) {
        EXPECT_THROW(ToText(1.5, unsuitable), FormatError) << unsuitable;
    }
}

TEST(NumberText, ReadsWholeNumbersWithinTheirType) {
    EXPECT_EQ(Parse<int>(" -12\t"), -12);
    EXPECT_EQ(Parse<int>("+007"), 7);
    // The digits alone, 2147483648, don't fit an int, so they can't be read as a positive int
    // first and negated afterwards.
    EXPECT_EQ(Parse<int>("-2147483648"), std::numeric_limits<int>::min());
    EXPECT_EQ(Parse<uint8_t>("255"), 255);
    EXPECT_EQ(Parse<int64_t>("-9223372036854775808"), std::numeric_limits<int64_t>::min());
    EXPECT_EQ(Parse<uint64_t>("18446744073709551615"), std::numeric_limits<uint64_t>::max());
    // Group commas, a point and an exponent are refused here, although real numbers may have them.
    for (const char* text : {"", " ", "-", "1.0", "1,000", "0x10", "12a", "1 2", "--1", "1e3"}) {
        EXPECT_FALSE(TryParse<int>(text)) << text;
        EXPECT_THROW(Parse<int>(text), FormatError) << text;
    }
    EXPECT_THROW(Parse<int>("2147483648"), OverflowError);
    EXPECT_THROW(Parse<int8_t>("-129"), OverflowError);
    // A negative number for an unsigned type is well formed but out of range, hence the overflow
    // and not a format error.
    EXPECT_THROW(Parse<uint16_t>("-1"), OverflowError);
    EXPECT_THROW(Parse<uint64_t>("18446744073709551616"), OverflowError);
    // TryParse doesn't tell the two failures apart and gives no value for either.
    EXPECT_FALSE(TryParse<uint8_t>("256"));
}

TEST(NumberText, ReadsRealNumbers) {
    // Digits may be missing on one side of the point, and commas may group those before it. The
    // last row has exponents that are far too small, or belong to a zero: the result is 0 and no
    // overflow, even where the exponent itself exceeds an int.
    const std::pair<const char*, double> cases[] = {
        {"0.5", 0.5},   {" -1.5 ", -1.5},           {"+.5", 0.5},
        {"5.", 5},      {"1,234,567.5", 1234567.5}, {"1.5E+3", 1500},
        {"25e-1", 2.5}, {"Infinity", Infinite},     {"-Infinity", -Infinite},
        {"1E-999", 0},  {"0E999999999999", 0},      {"0.000001E-99999999999", 0},
    };
    for (const auto& [text, value] : cases) EXPECT_EQ(Parse<double>(text), value) << text;
    EXPECT_TRUE(std::isnan(Parse<float>("NaN")));
    // Just below the largest float, so it must not be taken for an overflow.
    EXPECT_EQ(Parse<float>("3.402823E+38"), 3.402823E+38f);
    // A lone point, a comma behind the point or at the start, and an exponent without digits are
    // refused. Infinity and NaN count only in their full spelling.
    for (const char* text : {"", ".", "-", "1.2.3", "1.5,0", ",5", "1E", "E5", "1E+", "inf", "nan", "0x1p3", "1.5f"}) {
        EXPECT_FALSE(TryParse<float>(text)) << text;
        EXPECT_THROW(Parse<double>(text), FormatError) << text;
    }
    // This would fit a double, so the range checked is that of the requested type.
    EXPECT_THROW(Parse<float>("1E+39"), OverflowError);
    EXPECT_THROW(Parse<double>("-1E+99999999999"), OverflowError);
}

TEST(NumberText, ReadsTruthValuesInAnyLetterCase) {
    EXPECT_TRUE(Parse<bool>(" TRUE "));
    EXPECT_FALSE(Parse<bool>("False"));
    // The whole word has to match: neither a beginning of "true" nor a longer word counts, and
    // numbers aren't truth values.
    for (const char* text : {"", "1", "yes", "truer", "tru"}) EXPECT_FALSE(TryParse<bool>(text)) << text;
}

TEST(NumberText, FillsFormats) {
    EXPECT_EQ(Format("{1} of {0}: {2:F2}%", 3, std::string("ab"), 0.5f), "ab of 3: 0.50%");
    // Doubled braces stand for single ones. The first two give "{", then {0} is filled with 5, and
    // the last two give "}".
    EXPECT_EQ(Format("{{{0}}}", 5), "{5}");
    EXPECT_EQ(Format("{0}{0:D2}", 5), "505");
    EXPECT_EQ(Format("nothing"), "nothing");
}

TEST(NumberText, LeavesPlaceholdersThatCannotBeFilledAndLogsThem) {
    Log::setEcho(false);
    EXPECT_EQ(Format("{0} of {1}", 5), "5 of {1}");
    EXPECT_EQ(Format("{0:D2} {x} {} {0", 1.5f), "{0:D2} {x} {} {0");
    // One entry comes from {1}, which has no argument. The second call adds four: D2 doesn't suit
    // 1.5, {x} and {} have no number, and the last brace is never closed.
    EXPECT_EQ(Log::recent().size(), 5u);
}
