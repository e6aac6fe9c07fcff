// A duration.
#pragma once

#include <compare>
#include <cstdint>

namespace Engine {

// Counted in ticks of 100 nanoseconds; may be negative. Throws OverflowError beyond 64 bits.
class TimeSpan {
public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1'000 * TicksPerMillisecond;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : ticks_(ticks) {}

    // Rounded to whole milliseconds, halves away from zero. NaN throws ArgumentError.
    static TimeSpan FromMilliseconds(double milliseconds);
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromDays(double days);

    constexpr int64_t ticks() const { return ticks_; }

    // The whole duration in one unit.
    constexpr double totalMilliseconds() const { return In(TicksPerMillisecond); }
    constexpr double totalSeconds() const { return In(TicksPerSecond); }
    constexpr double totalMinutes() const { return In(TicksPerMinute); }
    constexpr double totalHours() const { return In(TicksPerHour); }
    constexpr double totalDays() const { return In(TicksPerDay); }

    // Its parts: whole days, then the remaining hours, minutes and so on. All are negative if the duration is.
    constexpr int days() const { return static_cast<int>(ticks_ / TicksPerDay); }
    constexpr int hours() const { return static_cast<int>(ticks_ / TicksPerHour % 24); }
    constexpr int minutes() const { return static_cast<int>(ticks_ / TicksPerMinute % 60); }
    constexpr int seconds() const { return static_cast<int>(ticks_ / TicksPerSecond % 60); }
    constexpr int milliseconds() const { return static_cast<int>(ticks_ / TicksPerMillisecond % 1'000); }

    TimeSpan operator+(TimeSpan other) const;
    TimeSpan operator-(TimeSpan other) const;
    TimeSpan operator-() const { return TimeSpan() - *this; }
    TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }

    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;

private:
    constexpr double In(int64_t unit) const { return static_cast<double>(ticks_) / static_cast<double>(unit); }

    int64_t ticks_ = 0;
};

} // namespace Engine
