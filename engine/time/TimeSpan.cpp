/*
 * Makes time spans from floating-point numbers, and adds and subtracts them with a check for
 * overflow. The other From functions convert to milliseconds and call FromMilliseconds, so they
 * share its rounding and its limit: FromSeconds(0.0004) gives 0.
 */
#include "engine/time/TimeSpan.h"

#include <cmath>

#include "engine/base/Errors.h"

namespace Engine {

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
    if (std::isnan(milliseconds)) throw ArgumentError("not a number can't be a time span");
    const double whole = std::round(milliseconds);
    // About 9.2e14 milliseconds. The test must precede the cast, which is undefined for a double
    // beyond 64 bits; it catches infinity too.
    constexpr double Limit = 0x1p63 / TicksPerMillisecond;
    if (std::abs(whole) >= Limit) throw OverflowError("time span too long");
    return TimeSpan(static_cast<int64_t>(whole) * TicksPerMillisecond);
}

TimeSpan TimeSpan::FromSeconds(double seconds) { return FromMilliseconds(seconds * 1e3); }
TimeSpan TimeSpan::FromMinutes(double minutes) { return FromMilliseconds(minutes * 60e3); }
TimeSpan TimeSpan::FromHours(double hours) { return FromMilliseconds(hours * 3600e3); }
TimeSpan TimeSpan::FromDays(double days) { return FromMilliseconds(days * 86400e3); }

TimeSpan TimeSpan::operator+(TimeSpan other) const {
    int64_t sum;
    if (__builtin_add_overflow(ticks_, other.ticks_, &sum)) throw OverflowError("time span too long");
    return TimeSpan(sum);
}

TimeSpan TimeSpan::operator-(TimeSpan other) const {
    int64_t difference;
    if (__builtin_sub_overflow(ticks_, other.ticks_, &difference)) throw OverflowError("time span too long");
    return TimeSpan(difference);
}

} // namespace Engine
