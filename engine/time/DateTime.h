// A date and time.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/time/TimeSpan.h"

namespace Engine {

enum class DateKind : uint8_t { Unspecified, Utc, Local };

// Counts ticks of 100 nanoseconds since the beginning of year 1, and knows whether they are UTC or local time.
// Comparisons and differences only use the ticks. Dates outside the years 1 to 9999 throw OutOfRange.
class DateTime {
public:
    static const DateTime Min, Max;
    static const DateTime UnixEpoch; // 1970-01-01 UTC

    constexpr DateTime() = default;
    DateTime(int year, int month, int day, DateKind kind = DateKind::Unspecified);
    DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond = 0,
             DateKind kind = DateKind::Unspecified);
    static DateTime FromTicks(int64_t ticks, DateKind kind = DateKind::Unspecified);

    constexpr int64_t ticks() const { return ticks_; }
    constexpr DateKind kind() const { return kind_; }

    int year() const;
    int month() const;
    int day() const;
    int hour() const { return timeOfDay().hours(); }
    int minute() const { return timeOfDay().minutes(); }
    int second() const { return timeOfDay().seconds(); }
    int millisecond() const { return timeOfDay().milliseconds(); }
    int weekday() const;                                                                       // 0 is Sunday
    DateTime date() const { return DateTime(ticks_ - ticks_ % TimeSpan::TicksPerDay, kind_); } // midnight of that day
    TimeSpan timeOfDay() const { return TimeSpan(ticks_ % TimeSpan::TicksPerDay); }

    // The same instant in UTC or local time, clamped to the years 1 to 9999. An unspecified time counts as local in
    // toUtc, and as UTC in toLocal.
    DateTime toUtc() const;
    DateTime toLocal() const;
    // The same ticks with another kind.
    DateTime withKind(DateKind kind) const { return DateTime(ticks_, kind); }

    // The form in which dates are stored: the ticks in the low 62 bits, the kind above them. A local time is stored as
    // its ticks in UTC. For invalid numbers FromBinary throws OutOfRange, and TryFromBinary returns none.
    int64_t toBinary() const;
    static DateTime FromBinary(int64_t binary);
    static std::optional<DateTime> TryFromBinary(int64_t binary);

    // A pattern can contain yyyy, MM, dd, HH, mm, ss and, in English, ddd and MMM. All else stands for itself; letters
    // need single quotes. Parse is strict and returns none for a text that doesn't fit.
    std::string ToText(std::string_view pattern) const;
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern,
                                         DateKind kind = DateKind::Unspecified);
    static constexpr std::string_view HttpPattern = "ddd, dd MMM yyyy HH:mm:ss 'GMT'";

    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const;
    TimeSpan operator-(const DateTime& other) const { return TimeSpan(ticks_ - other.ticks_); }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    DateTime& operator-=(TimeSpan span) { return *this = *this - span; }

    friend bool operator==(const DateTime& a, const DateTime& b) { return a.ticks_ == b.ticks_; }
    friend auto operator<=>(const DateTime& a, const DateTime& b) { return a.ticks_ <=> b.ticks_; }

private:
    constexpr DateTime(int64_t ticks, DateKind kind) : ticks_(ticks), kind_(kind) {}

    int64_t ticks_ = 0;
    DateKind kind_ = DateKind::Unspecified;
};

inline constexpr DateTime DateTime::Min = DateTime();
inline constexpr DateTime DateTime::Max = DateTime(3'652'059 * TimeSpan::TicksPerDay - 1, DateKind::Unspecified);
inline constexpr DateTime DateTime::UnixEpoch = DateTime(719'162 * TimeSpan::TicksPerDay, DateKind::Utc);

} // namespace Engine
