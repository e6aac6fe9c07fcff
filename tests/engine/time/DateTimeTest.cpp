// Tests dates, time spans and time zones.
#include "engine/time/DateTime.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/time/ManualClock.h"

using namespace Engine;

namespace {

const char* Pattern = "yyyy-MM-dd HH:mm:ss";

// The result is dereferenced unchecked, so the text must be a valid date in this pattern.
DateTime Date(const char* text, DateKind kind = DateKind::Unspecified) { return *DateTime::Parse(text, Pattern, kind); }

} // namespace

TEST(DateTime, KnowsTheCalendar) {
    const DateTime date(2024, 2, 29, 13, 45, 10, 250);
    // A tick is 100 nanoseconds, counted from the start of year 1. 738944 full days give
    // 638447616000000000, and 13:45:10.250 adds 49510.25 seconds, or 495102500000 ticks.
    EXPECT_EQ(date.ticks(), 638448111102500000);
    EXPECT_EQ(date.year(), 2024);
    EXPECT_EQ(date.month(), 2);
    EXPECT_EQ(date.day(), 29);
    EXPECT_EQ(date.hour(), 13);
    EXPECT_EQ(date.minute(), 45);
    EXPECT_EQ(date.second(), 10);
    EXPECT_EQ(date.millisecond(), 250);
    // 29 February 2024 was a Thursday, which is 4.
    EXPECT_EQ(date.weekday(), 4);
    EXPECT_EQ(date.date(), DateTime(2024, 2, 29));
    EXPECT_EQ(DateTime::UnixEpoch, DateTime(1970, 1, 1));
    EXPECT_EQ(DateTime::Max.ToText(Pattern), "9999-12-31 23:59:59");
    // One tick before the year 10000 would begin.
    EXPECT_EQ(DateTime::Max.ticks(), 3155378975999999999);
}

TEST(DateTime, RefusesWhatIsNoDate) {
    EXPECT_THROW(DateTime(2023, 2, 29), OutOfRange);
    EXPECT_THROW(DateTime(2023, 13, 1), OutOfRange);
    // Cut down to 8 bits, 257 would become 1 and pass as January, so the month has to be checked
    // before it is narrowed.
    EXPECT_THROW(DateTime(2023, 257, 1), OutOfRange);
    EXPECT_THROW(DateTime(0, 1, 1), OutOfRange);
    EXPECT_THROW(DateTime(10000, 1, 1), OutOfRange);
    EXPECT_THROW(DateTime(2023, 1, 1, -1, 0, 0), OutOfRange);
    EXPECT_THROW(DateTime(2023, 1, 1, 0, 0, 60), OutOfRange);
    EXPECT_THROW(DateTime::Max + TimeSpan(1), OutOfRange);
    EXPECT_THROW(DateTime::Min - TimeSpan(1), OutOfRange);
    // The smallest 64-bit number has no positive counterpart, so subtracting can't simply add the
    // negated span.
    EXPECT_THROW(DateTime::Max - TimeSpan(std::numeric_limits<int64_t>::min()), OutOfRange);
}

TEST(DateTime, ComparesAndSubtractsTicksWhateverTheKind) {
    const DateTime utc(2024, 3, 5, DateKind::Utc);
    EXPECT_EQ(utc, DateTime(2024, 3, 5, DateKind::Local));
    EXPECT_LT(utc, utc + TimeSpan(1));
    // 2024 is a leap year, so 29 February counts among the six days.
    EXPECT_EQ((utc - DateTime(2024, 2, 28)).totalDays(), 6);
    EXPECT_EQ((utc + TimeSpan::FromHours(1)).kind(), DateKind::Utc);
}

TEST(DateTime, StoresTicksAndKindIn64Bits) {
    ManualClock clock;
    clock.offset = TimeSpan::FromMinutes(210);
    const DateTime date(2024, 3, 5, 10, 20, 30, 400);
    EXPECT_EQ(date.toBinary(), date.ticks());
    // The largest tick count is below 2 to the power of 62, which leaves the two highest bits free
    // for the kind. An unspecified date sets neither, UTC sets bit 62 and a local time bit 63.
    EXPECT_EQ(date.withKind(DateKind::Utc).toBinary(), date.ticks() | int64_t{1} << 62);
    const int64_t local = date.withKind(DateKind::Local).toBinary();
    // A local time is stored as UTC ticks, with the offset taken off. The comparison is unsigned
    // because bit 63 is the sign.
    EXPECT_EQ(static_cast<uint64_t>(local),
              static_cast<uint64_t>(date.ticks() - clock.offset.ticks()) | uint64_t{1} << 63);

    // A local time stays the same moment when the device's time zone changes.
    clock.offset = TimeSpan::FromHours(-5);
    // 10:20:30.4 at +3:30 is 06:50:30.4 in UTC, which at -5 hours reads as 01:50:30.4.
    EXPECT_EQ(DateTime::FromBinary(local), DateTime(2024, 3, 5, 1, 50, 30, 400));

    for (const double hours : {3.5, -8.0}) {
        clock.offset = TimeSpan::FromHours(hours);
        for (const DateKind kind : {DateKind::Unspecified, DateKind::Utc, DateKind::Local}) {
            // At +3:30 the UTC time of a local Min lies before year 1, and at -8 hours that of a
            // local Max lies after 9999. Both must still come back unchanged.
            for (const DateTime& each : {DateTime::Min, DateTime::Max, date}) {
                const DateTime back = DateTime::FromBinary(each.withKind(kind).toBinary());
                EXPECT_EQ(back, each) << hours << " " << each.ToText(Pattern);
                EXPECT_EQ(back.kind(), kind);
            }
        }
    }
}

TEST(DateTime, RefusesStoredValuesThatAreNoDate) {
    ManualClock clock;
    const int64_t beyond = DateTime::Max.ticks() + 1;
    // The same tick count, one too high, once with the bits of each kind.
    for (const int64_t binary : {beyond, beyond | int64_t{1} << 62, std::numeric_limits<int64_t>::min() | beyond}) {
        EXPECT_FALSE(DateTime::TryFromBinary(binary));
        EXPECT_THROW(DateTime::FromBinary(binary), OutOfRange);
    }
}

TEST(DateTime, TurnsBetweenUtcAndLocalTime) {
    ManualClock clock;
    clock.offset = TimeSpan::FromHours(3.5);
    const DateTime utc(2024, 3, 5, 22, 0, 0, 0, DateKind::Utc);
    EXPECT_EQ(utc.toLocal(), DateTime(2024, 3, 6, 1, 30, 0));
    EXPECT_EQ(utc.toLocal().toUtc(), utc);
    EXPECT_EQ(utc.toUtc(), utc);
    // An unspecified kind is treated as local time, so midnight becomes 20:30 of the day before.
    EXPECT_EQ(DateTime(2024, 3, 5).toUtc(), DateTime(2024, 3, 4, 20, 30, 0));
    // Conversions that would leave the range stop at its end instead of throwing, unlike the sums
    // above.
    EXPECT_EQ(DateTime::Min.toUtc(), DateTime::Min);
    EXPECT_EQ(DateTime::Max.toLocal(), DateTime::Max);
}

TEST(DateTime, WritesAndReadsPatterns) {
    const DateTime date = DateTime(1994, 11, 6, 8, 49, 37);
    EXPECT_EQ(date.ToText(DateTime::HttpPattern), "Sun, 06 Nov 1994 08:49:37 GMT");
    EXPECT_EQ(DateTime::Parse("Sun, 06 Nov 1994 08:49:37 GMT", DateTime::HttpPattern), date);
    EXPECT_EQ(DateTime(33, 1, 2).ToText("yyyy-MM-dd_HH-mm-ss"), "0033-01-02_00-00-00");
    EXPECT_EQ(DateTime::Parse("11/06/1994", "MM/dd/yyyy", DateKind::Utc)->kind(), DateKind::Utc);
    // The text must fit the pattern completely: a wrong weekday, a day with one digit, a missing
    // or extra ending, an unknown month and a day that month doesn't have are all refused.
    for (const char* text :
         {"", "Mon, 06 Nov 1994 08:49:37 GMT", "Sun, 6 Nov 1994 08:49:37 GMT", "Sun, 06 Nov 1994 08:49:37",
          "Sun, 06 Nov 1994 08:49:37 GMT+1", "Sun, 06 Foo 1994 08:49:37 GMT", "Sun, 31 Nov 1994 08:49:37 GMT"}) {
        EXPECT_FALSE(DateTime::Parse(text, DateTime::HttpPattern)) << text;
    }
}

TEST(TimeSpan, HasPartsAndTotals) {
    // Each part carries the sign of the whole span. The fraction 0.0625 is exact in binary, so
    // 62.5 milliseconds really is a half.
    const TimeSpan span = TimeSpan::FromSeconds(-(2 * 86400 + 3 * 3600 + 4 * 60 + 5.0625));
    EXPECT_EQ(span.days(), -2);
    EXPECT_EQ(span.hours(), -3);
    EXPECT_EQ(span.minutes(), -4);
    EXPECT_EQ(span.seconds(), -5);
    EXPECT_EQ(span.milliseconds(), -63); // halves are rounded away from zero
    EXPECT_EQ(TimeSpan::FromHours(36).totalDays(), 1.5);
    EXPECT_THROW(TimeSpan::FromSeconds(std::nan("")), ArgumentError);
    // 1e8 days are 8.64e19 ticks, and 64 bits hold only about 9.2e18.
    EXPECT_THROW(TimeSpan::FromDays(1e8), OverflowError);
    EXPECT_THROW(TimeSpan(std::numeric_limits<int64_t>::max()) + TimeSpan(1), OverflowError);
}

// The time zone of the device, including summer time.
TEST(DeviceClock, KnowsTheZoneAtAnyInstant) {
    // No ManualClock lives here, so the real zone rules apply. The variable is changed again
    // below, and the new zone has to take effect within the running program.
    setenv("TZ", "Europe/Berlin", 1);
    const auto toUtc = [](const char* local) { return Date(local, DateKind::Local).toUtc().ToText(Pattern); };
    EXPECT_EQ(toUtc("2024-01-15 12:00:00"), "2024-01-15 11:00:00");
    EXPECT_EQ(toUtc("2024-07-15 12:00:00"), "2024-07-15 10:00:00");
    EXPECT_EQ(toUtc("2024-03-31 01:59:59"), "2024-03-31 00:59:59");
    // At 01:00 UTC the clocks jump from 2 to 3. A time in the gap is read with the winter offset
    // of one hour, giving 01:30 UTC.
    EXPECT_EQ(toUtc("2024-03-31 02:30:00"), "2024-03-31 01:30:00"); // this time doesn't exist
    EXPECT_EQ(toUtc("2024-03-31 03:00:00"), "2024-03-31 01:00:00");
    EXPECT_EQ(toUtc("2024-10-27 01:59:59"), "2024-10-26 23:59:59");
    // It could be 00:30 UTC in summer time or 01:30 in winter time. The later one, in winter time,
    // is chosen.
    EXPECT_EQ(toUtc("2024-10-27 02:30:00"), "2024-10-27 01:30:00"); // this time occurs twice
    EXPECT_EQ(Date("2024-07-15 10:00:00", DateKind::Utc).toLocal(), Date("2024-07-15 12:00:00"));
    const DateTime first = DateTime::Min.withKind(DateKind::Local);
    EXPECT_EQ(DateTime::FromBinary(first.toBinary()), first);
    setenv("TZ", "Asia/Tehran", 1);
    // Iran no longer has summer time. With its older rules July would give 4.5 hours.
    EXPECT_EQ(DeviceClock::offsetAt(DateTime(2024, 7, 1)).totalHours(), 3.5);
}

TEST(DeviceClock, ReadsTheSystemsClocks) {
    const DateTime now = DeviceClock::utcNow();
    EXPECT_GT(now, DateTime(2024, 1, 1));
    EXPECT_EQ(now.kind(), DateKind::Utc);
    const uint32_t ticks = DeviceClock::ticks();
    const double running = DeviceClock::running();
    while (DeviceClock::running() - running < 0.003) {
    }
    // Ticks are whole milliseconds from a separate call, so a wait of 3 may show as 2. The
    // unsigned difference stays right even if the counter wraps in between.
    EXPECT_GE(DeviceClock::ticks() - ticks, 2u);
    EXPECT_LT(DeviceClock::ticks() - ticks, 60'000u);
}

TEST(DeviceClock, IsReplacedAsAWhole) {
    {
        // The manual clock stands in for the device's only as long as it lives, so the end of this
        // block brings the real one back.
        ManualClock clock(DateTime(2020, 5, 1));
        clock.tickCount = 0xFFFFFFFF;
        clock.offset = TimeSpan::FromHours(2);
        clock.Advance(1.5);
        EXPECT_EQ(DeviceClock::utcNow(), DateTime(2020, 5, 1, 0, 0, 1, 500));
        EXPECT_EQ(DeviceClock::localNow(), DateTime(2020, 5, 1, 2, 0, 1, 500));
        // The counter wraps at 32 bits: one more tick leads from 0xFFFFFFFF to 0, and the other
        // 1499 of the 1.5 seconds remain.
        EXPECT_EQ(DeviceClock::ticks(), 1499u);
        EXPECT_EQ(DeviceClock::running(), 1.5);
        // One Advance() moves all the clocks together, and the running and audio times both start
        // at zero.
        EXPECT_EQ(DeviceClock::audio(), 1.5);
    }
    EXPECT_GT(DeviceClock::utcNow(), DateTime(2024, 1, 1));
}
