// Tests the conversion of colours and dates.
#include "framework/core/values/ColorUtil.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/math/ByteColor.h"
#include "engine/time/ManualClock.h"
#include "framework/core/values/PredefinedColors.h"

using namespace Olvex::Framework;
using Engine::ByteColor;
using Engine::Color;

namespace {

TEST(ColorUtil, WritesAndReadsHexadecimalColors) {
    // The opacity of 9 leaves no trace in the text: only red, green and blue are written, two
    // capital digits each.
    EXPECT_EQ(ColorUtil::ColorToHex(ByteColor(255, 128, 0, 9)), "FF8000");
    EXPECT_EQ(ColorUtil::ColorToHex(ByteColor(Color(PredefinedColors::Gold))), "FFCC00");
    // Upper and lower case both count as digits, whatever follows the sixth character is ignored,
    // and the colour becomes fully opaque.
    EXPECT_EQ(ByteColor(ColorUtil::HexToColor("fF8000 and more")), ByteColor(255, 128, 0, 255));
    // A space may stand for the first digit of a pair, so " 1", " 2" and " 3" are read as 1, 2 and
    // 3.
    EXPECT_EQ(ByteColor(ColorUtil::HexToColor(" 1 2 3")), ByteColor(1, 2, 3, 255));
    EXPECT_THROW(ColorUtil::HexToColor("FF800"), Engine::OutOfRange);
    // These are long enough, so they fail on a pair that is no number: "#F", "-1", two spaces and
    // "0x". A text that is too short throws a different error, as above.
    for (const char* text : {"#FF8000", "FF-100", "FF  00", "FF0x00"}) {
        EXPECT_THROW(ColorUtil::HexToColor(text), Engine::FormatError) << text;
    }
}

TEST(ColorUtil, ComparesWithAndWithoutOpacity) {
    EXPECT_TRUE(ColorUtil::ApproximatelyRGB({1, 0, 0, 0}, {1, 0, 0, 1}));
    EXPECT_FALSE(ColorUtil::Approximately({1, 0, 0, 0}, {1, 0, 0, 1}));
    // The blue values differ by only 0.00001, which is already more than the comparison tolerates.
    EXPECT_FALSE(ColorUtil::ApproximatelyRGB({1, 0, 0.5f}, {1, 0, 0.50001f}));
}

TEST(ColorUtil, ReplacesOneChannel) {
    const Color color(0.1f, 0.2f, 0.3f, 0.4f);
    EXPECT_EQ(ColorUtil::ChangeR(color, 1), Color(1, 0.2f, 0.3f, 0.4f));
    EXPECT_EQ(ColorUtil::ChangeG(color, 1), Color(0.1f, 1, 0.3f, 0.4f));
    EXPECT_EQ(ColorUtil::ChangeB(color, 1), Color(0.1f, 0.2f, 1, 0.4f));
    EXPECT_EQ(ColorUtil::ChangeA(color, 1), Color(0.1f, 0.2f, 0.3f, 1));
}

TEST(ColorUtil, ReadsADateOrWhatStandsForIt) {
    using ColorUtil::DefaultDateTime;
    using Engine::DateTime;
    // With a clock set by hand, the time that ParsDateTime reads and the time read for the
    // comparison can be equal. A running clock could move on between the two.
    Engine::ManualClock clock;
    const DateTime date(2024, 3, 5, 6, 7, 8, 9, Engine::DateKind::Utc);
    constexpr int64_t NoDate = int64_t{1} << 62 | ((int64_t{1} << 62) - 1); // invalid: it would be in the year 14,614
    // A readable date wins, so the second argument has no effect here. It decides the result in
    // the calls with NoDate.
    EXPECT_EQ(ColorUtil::ParsDateTime(date.toBinary(), DefaultDateTime::Now), date);
    EXPECT_EQ(ColorUtil::ParsDateTime(NoDate, DefaultDateTime::UtcNow), Engine::DeviceClock::utcNow());
    EXPECT_EQ(ColorUtil::ParsDateTime(NoDate, DefaultDateTime::Now), Engine::DeviceClock::localNow());
    EXPECT_EQ(ColorUtil::ParsDateTime(NoDate, DefaultDateTime::UtcMin).kind(), Engine::DateKind::Utc);
    EXPECT_EQ(ColorUtil::ParsDateTime(NoDate, DefaultDateTime::Min), DateTime::Min);
}

} // namespace

TEST(PredefinedColors, APackedColourHasRedInItsLowestByte) {
    // 0xFF is red (255 / 255 = 1), 0x66 is green (102 / 255 = 0.4), 0x00 is blue and 0x33 in the
    // highest byte is the opacity (51 / 255 = 0.2).
    EXPECT_EQ(Olvex::Framework::PredefinedColors::GetColor(0x33'00'66'FF), Engine::Color(1, 0.4f, 0, 0.2f));
}
