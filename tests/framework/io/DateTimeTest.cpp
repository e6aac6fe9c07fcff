// Tests how dates are saved in records.
#include "framework/io/DateTime.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/DateTimeShort.h"
#include "framework/io/XmlLoadStream.h"
#include "framework/io/XmlSaveStream.h"

using namespace Olvex::Framework::IO;
using Engine::DateKind;
using Engine::TimeSpan;

namespace {

// No part is zero and nearly all differ, so a mixed-up or lost field shows. The UTC kind sets the
// universal flag in the saved forms.
const Engine::DateTime SystemDate(2024, 3, 5, 10, 20, 30, 400, DateKind::Utc);

std::string ToXml(const auto& date) {
    std::string xml;
    XmlSaveStream::Create("D", date)->Write(xml);
    return xml;
}

size_t CountBytes(const auto& date) {
    BinarySaveStream stream;
    date.view().Save(stream);
    return stream.bytes().size();
}

} // namespace

TEST(SavedDate, IsSavedByFieldsOrAsOneNumber) {
    const DateTime date(SystemDate);
    // Seven numbers of four bytes and two flags of one byte make 30.
    EXPECT_EQ(CountBytes(date), 30u);
    const std::string fields = ToXml(date);
    EXPECT_EQ(fields, R"(<D ><Y V="2024" /><MT V="3" /><D V="5" /><H V="10" /><MN V="20" /><S V="30" /><MS V="400" />)"
                      R"(<P V="False" /><U V="True" /></D >)");

    // The setting is shared by all dates and is looked up when saving, so the same date now takes
    // another form: one number of eight bytes and the two flags, 10 bytes in all.
    DateTime::binaryIO = true;
    EXPECT_EQ(CountBytes(date), 10u);
    // The number holds the ticks of the date, with bit 62 set because it is in UTC.
    EXPECT_EQ(ToXml(date), R"(<D ><BIN V=")" + std::to_string(SystemDate.ticks() | int64_t{1} << 62) +
                               R"(" /><P V="False" /><U V="True" /></D >)");
}

TEST(SavedDate, LoadsEitherXmlFormWhateverTheSetting) {
    const DateTime date(SystemDate);
    for (const bool savedCompact : {false, true}) {
        DateTime::binaryIO = savedCompact;
        const auto element = XmlSaveStream::Create("D", date);
        // The setting is turned round between saving and loading, so the loader has to tell the
        // form from the element itself.
        DateTime::binaryIO = !savedCompact;
        const auto loaded = XmlLoadStream::Read<DateTime>(*element);
        EXPECT_EQ(loaded, date);
        EXPECT_FALSE(loaded.isDirty());
    }
    XmlElement broken("D");
    // A compact number that can't be turned into a date is an error. It isn't repaired as empty
    // fields are.
    broken.AppendChild("BIN").SetAttributeValue("V", int64_t{3'155'378'976'000'000'000});
    EXPECT_THROW(XmlLoadStream::Read<DateTime>(broken), Engine::ArgumentError);
}

TEST(SavedDate, IsRepairedUnlessItIsPersian) {
    const DateTime first = DateTime::CreateDateTime();
    // The empty date has zeros for year, month and day, which no calendar date allows. The repair
    // raises them to 1 and counts as a change.
    EXPECT_EQ(first.toText(), "1/1/1 0:0:0");
    EXPECT_TRUE(first.isDirty());

    DateTime persian;
    persian.isPersian = true;
    persian.Validate();
    // Validate leaves a Persian date as it is, so its zeros remain. Converting such an empty date
    // gives the smallest system date, but a month of 13 throws.
    EXPECT_EQ(persian.year(), 0);
    EXPECT_EQ(persian.toSystem(), Engine::DateTime::Min);
    EXPECT_EQ(persian.toSystem().kind(), DateKind::Unspecified);

    persian.month = 13;
    EXPECT_THROW(persian.toSystem(), Engine::OutOfRange);
}

TEST(SavedDate, ComparesFieldsAndKeepsItsClock) {
    const DateTime date(SystemDate);
    const DateTime local(SystemDate.withKind(DateKind::Local));
    EXPECT_NE(date, local);
    // Equality includes the clock, while the order ignores it. Two dates can therefore differ
    // although neither comes before the other, so the order can't stand in for a test of equality.
    EXPECT_FALSE(date < local || local < date);
    EXPECT_LT(date, date + TimeSpan::FromMilliseconds(1));
    EXPECT_TRUE((date + TimeSpan::FromHours(1)).isUniversal());
    EXPECT_EQ(date + TimeSpan::FromHours(1) - date, TimeSpan::FromHours(1));
}

TEST(SavedDate, ShortFormDropsMillisecondsAndItsClock) {
    const DateTimeShort date{DateTime(SystemDate)};
    EXPECT_EQ(CountBytes(date), 9u);
    EXPECT_TRUE(date.isUniversal());
    EXPECT_EQ(DateTime(date).second(), 30);
    EXPECT_EQ(DateTime(date).millisecond(), 0);

    const DateTimeShort later = date + TimeSpan::FromHours(1);
    EXPECT_EQ(later.hour(), 11);
    // The conversion from a full date kept the universal flag, but adding a time span loses it.
    // The full date keeps its flag in the same sum.
    EXPECT_FALSE(later.isUniversal());
    EXPECT_EQ(XmlLoadStream::Read<DateTimeShort>(*XmlSaveStream::Create("D", date)), date);
}
