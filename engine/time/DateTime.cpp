/*
 * Converts between a count of ticks and calendar dates, time zones, a stored 64-bit number and
 * text. The ticks and the kind are the whole state of a date; year, month and day are worked out
 * from the ticks at each call. Conversions to and from local time ask DeviceClock for the offset,
 * so they depend on the device's time zone or on a clock that replaces it. ToText and Parse walk
 * through a pattern with the same PatternPiece, and Parse leaves the checking of ranges to the
 * constructor.
 */
#include "engine/time/DateTime.h"

#include <algorithm>
#include <chrono>

#include "engine/base/Errors.h"
#include "engine/time/DeviceClock.h"

namespace Engine {

namespace {

using Calendar = std::chrono::year_month_day;

// 719162 days, the distance from day 0 of the ticks to day 0 of std::chrono::sys_days.
constexpr int64_t DaysToUnixEpoch = DateTime::UnixEpoch.ticks() / TimeSpan::TicksPerDay;
constexpr uint64_t KindShift = 62;
// Max is about 3.2e18 ticks and 2^62 about 4.6e18, so a valid date leaves the two highest bits
// free for the kind.
constexpr int64_t TicksMask = (int64_t{1} << KindShift) - 1;

Calendar CalendarOf(int64_t ticks) {
    const auto days = std::chrono::days(ticks / TimeSpan::TicksPerDay - DaysToUnixEpoch);
    return Calendar(std::chrono::sys_days(days));
}

bool InRange(int64_t ticks) { return ticks >= 0 && ticks <= DateTime::Max.ticks(); }
int64_t Held(int64_t ticks) { return std::clamp<int64_t>(ticks, 0, DateTime::Max.ticks()); }

int64_t OffsetAtUtc(int64_t ticks) {
    // Callers pass times that may lie outside the calendar, where FromTicks would throw, so the
    // ticks are held inside it first.
    return DeviceClock::offsetAt(DateTime::FromTicks(Held(ticks), DateKind::Utc)).ticks();
}

// A local time that occurs twice, because summer time ends, counts as standard time. So does one that never occurs,
// because summer time begins.
int64_t OffsetAtLocal(int64_t ticks) {
    // The two offsets enclose a change. If it goes from +1 to +2 hours at 01:00 UTC, 02:30 minus 2
    // hours is 00:30 UTC, where +1 still holds, so +1 is used. If it goes back to +1 at 01:00 UTC,
    // 02:30 minus 1 hour is 01:30 UTC, where +1 holds already, so it is +1 again.
    const int64_t before = OffsetAtUtc(ticks - TimeSpan::TicksPerDay);
    const int64_t after = OffsetAtUtc(ticks + TimeSpan::TicksPerDay);
    return OffsetAtUtc(ticks - after) == after ? after : before;
}

constexpr std::string_view Weekdays[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
constexpr std::string_view Months[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                       "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

// Removes the next piece from a pattern: a field such as "yyyy", or literal text.
struct PatternPiece {
    // The pattern must not be empty. At least one character is removed each time, so a loop over
    // the pieces ends. The text stays a view into the pattern's characters.
    explicit PatternPiece(std::string_view& pattern) {
        const char first = pattern.front();
        size_t end = 1;
        if (first == '\'') {
            // Without a closing quote, find returns npos, and the limit lets the literal run to
            // the pattern's end.
            end = std::min(pattern.find('\'', 1), pattern.size());
            text = pattern.substr(1, end - 1);
            end = std::min(end + 1, pattern.size());
        } else if (std::string_view("yMdHms").find(first) != std::string_view::npos) {
            end = std::min(pattern.find_first_not_of(first), pattern.size());
            text = pattern.substr(0, end);
            isField = true;
        } else {
            text = pattern.substr(0, 1);
        }
        pattern.remove_prefix(end);
    }

    std::string_view text;
    bool isField = false;
};

// Removes a number with exactly so many digits from the text's beginning; -1 if there is none.
int TakeNumber(std::string_view& text, size_t digits) {
    if (text.size() < digits) return -1;
    int number = 0;
    for (const char digit : text.substr(0, digits)) {
        if (digit < '0' || digit > '9') return -1;
        number = number * 10 + (digit - '0');
    }
    // Reached only if all the digits are there, so a failure leaves the text as it was.
    text.remove_prefix(digits);
    return number;
}

template <size_t count>
int TakeName(std::string_view& text, const std::string_view (&names)[count]) {
    // Upper and lower case must match. A text of fewer than 3 characters gives a shorter piece,
    // which equals no name.
    const auto* name = std::find(names, names + count, text.substr(0, 3));
    if (name == names + count) return -1;
    text.remove_prefix(3);
    return static_cast<int>(name - names);
}

} // namespace

DateTime::DateTime(int year, int month, int day, DateKind kind) : DateTime(year, month, day, 0, 0, 0, 0, kind) {}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond, DateKind kind)
    : kind_(kind) {
    const Calendar date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                        std::chrono::day(static_cast<unsigned>(day)));
    // The plain numbers are checked besides date.ok(), because the chrono types hold only small
    // values and a month of 257 could turn into a valid one. date.ok() adds the lengths of the
    // months and leap years.
    const bool fits = year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= 31 && date.ok() &&
                      hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60 &&
                      millisecond >= 0 && millisecond < 1000;
    if (!fits) throw OutOfRange("not a date");
    const int64_t days = std::chrono::sys_days(date).time_since_epoch().count() + DaysToUnixEpoch;
    ticks_ = days * TimeSpan::TicksPerDay + hour * TimeSpan::TicksPerHour + minute * TimeSpan::TicksPerMinute +
             second * TimeSpan::TicksPerSecond + millisecond * TimeSpan::TicksPerMillisecond;
}

DateTime DateTime::FromTicks(int64_t ticks, DateKind kind) {
    if (!InRange(ticks)) throw OutOfRange("a date outside the years 1 to 9999");
    return DateTime(ticks, kind);
}

int DateTime::year() const { return static_cast<int>(CalendarOf(ticks_).year()); }
int DateTime::month() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(ticks_).month())); }
int DateTime::day() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(ticks_).day())); }
// Day 0 is a Monday, hence the 1. For the Unix epoch, (719162 + 1) % 7 gives 4, a Thursday.
int DateTime::weekday() const { return static_cast<int>((ticks_ / TimeSpan::TicksPerDay + 1) % 7); }

DateTime DateTime::toUtc() const {
    if (kind_ == DateKind::Utc) return *this;
    return DateTime(Held(ticks_ - OffsetAtLocal(ticks_)), DateKind::Utc);
}

DateTime DateTime::toLocal() const {
    if (kind_ == DateKind::Local) return *this;
    return DateTime(Held(ticks_ + OffsetAtUtc(ticks_)), DateKind::Local);
}

int64_t DateTime::toBinary() const {
    // Near the ends of the calendar the UTC time may lie outside it; the mask still makes it fit into 62 bits.
    const int64_t ticks = kind_ == DateKind::Local ? ticks_ - OffsetAtLocal(ticks_) : ticks_;
    // Utc sets bit 62 and Local bit 63, so a stored local time is a negative number. TryFromBinary
    // relies on that.
    return static_cast<int64_t>(static_cast<uint64_t>(ticks & TicksMask) | static_cast<uint64_t>(kind_) << KindShift);
}

DateTime DateTime::FromBinary(int64_t binary) {
    const std::optional<DateTime> date = TryFromBinary(binary);
    if (!date) throw OutOfRange("a stored date outside the years 1 to 9999");
    return *date;
}

std::optional<DateTime> DateTime::TryFromBinary(int64_t binary) {
    int64_t ticks = binary & TicksMask;
    DateKind kind = static_cast<uint64_t>(binary) >> KindShift ? DateKind::Utc : DateKind::Unspecified;
    if (binary < 0) {
        kind = DateKind::Local;
        // Undoes the mask for a UTC time before year 1. The first midnight at an offset of +1 hour
        // is stored as 2^62 minus one hour; here it becomes minus one hour again, and adding the
        // offset gives 0.
        if (ticks > TicksMask + 1 - TimeSpan::TicksPerDay) ticks -= TicksMask + 1;
        ticks += OffsetAtUtc(ticks);
        // If the offset is now smaller than when the date was stored, the sum can stay below 0. A
        // whole day more keeps the time of day: minus one hour becomes 23:00.
        if (ticks < 0) ticks += TimeSpan::TicksPerDay;
    }
    if (!InRange(ticks)) return std::nullopt;
    return DateTime(ticks, kind);
}

std::string DateTime::ToText(std::string_view pattern) const {
    std::string text;
    while (!pattern.empty()) {
        const PatternPiece piece(pattern);
        if (!piece.isField) {
            text += piece.text;
        } else if (piece.text == "ddd") {
            text += Weekdays[weekday()];
        } else if (piece.text == "MMM") {
            text += Months[month() - 1];
        } else {
            const char field = piece.text[0];
            const int value = field == 'y'   ? year()
                              : field == 'M' ? month()
                              : field == 'd' ? day()
                              : field == 'H' ? hour()
                              : field == 'm' ? minute()
                                             : second();
            const std::string digits = std::to_string(value);
            // Fills up with zeros but doesn't cut: yyyy writes the year 45 as 0045, and yy writes
            // 2024 in full.
            text.append(piece.text.size() - std::min(piece.text.size(), digits.size()), '0');
            text += digits;
        }
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern, DateKind kind) {
    // Fields that the pattern lacks keep these values, so a time alone falls on the first day of
    // year 1.
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    int weekday = -1;
    while (!pattern.empty()) {
        const PatternPiece piece(pattern);
        if (!piece.isField) {
            if (!text.starts_with(piece.text)) return std::nullopt;
            text.remove_prefix(piece.text.size());
        } else if (piece.text == "ddd") {
            weekday = TakeName(text, Weekdays);
            // Must end here, since further down -1 means that the pattern has no weekday.
            if (weekday < 0) return std::nullopt;
        } else if (piece.text == "MMM") {
            // An unknown name gives month 0, which the constructor refuses, as it does the -1 of
            // TakeNumber.
            month = TakeName(text, Months) + 1;
        } else {
            const char field = piece.text[0];
            int& value = field == 'y'   ? year
                         : field == 'M' ? month
                         : field == 'd' ? day
                         : field == 'H' ? hour
                         : field == 'm' ? minute
                                        : second;
            value = TakeNumber(text, piece.text.size());
        }
    }
    if (!text.empty()) return std::nullopt;
    try {
        const DateTime date(year, month, day, hour, minute, second, 0, kind);
        if (weekday >= 0 && weekday != date.weekday()) return std::nullopt;
        return date;
    } catch (const OutOfRange&) {
        return std::nullopt;
    }
}

DateTime DateTime::operator+(TimeSpan span) const {
    int64_t ticks;
    // Signed overflow is undefined, so it has to be caught before FromTicks can check the range.
    if (__builtin_add_overflow(ticks_, span.ticks(), &ticks)) throw OutOfRange("a date outside the years 1 to 9999");
    return FromTicks(ticks, kind_);
}

DateTime DateTime::operator-(TimeSpan span) const {
    int64_t ticks;
    if (__builtin_sub_overflow(ticks_, span.ticks(), &ticks)) throw OutOfRange("a date outside the years 1 to 9999");
    return FromTicks(ticks, kind_);
}

} // namespace Engine
