/*
 * Answers each reading from one source: the system's clocks, or the replacement set by Use.
 * localNow goes through toLocal, which comes back to offsetAt, so a replacement governs local time
 * too.
 */
#include "engine/time/DeviceClock.h"

#include <ctime>

namespace Engine {

namespace {

// 719162 days of 86400 seconds; adding this turns seconds since year 1 into Unix time.
constexpr int64_t UnixSecondsAtStart = -62'135'596'800; // of the beginning of year 1

timespec Read(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return now;
}

double Seconds(const timespec& time) {
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

class SystemClocks : public ClockSource {
public:
    DateTime utcNow() const override {
        const timespec now = Read(CLOCK_REALTIME);
        // The sum keeps the kind of UnixEpoch, so the result is marked as UTC.
        return DateTime::UnixEpoch + TimeSpan(now.tv_sec * TimeSpan::TicksPerSecond + now.tv_nsec / 100);
    }

    TimeSpan offsetAt(const DateTime& utc) const override {
        const time_t seconds = utc.ticks() / TimeSpan::TicksPerSecond + UnixSecondsAtStart;
        tm local{};
        tzset(); // the player may have changed the time zone
        localtime_r(&seconds, &local);
        return TimeSpan(local.tm_gmtoff * TimeSpan::TicksPerSecond);
    }

    uint32_t ticks() const override {
        const timespec now = Read(CLOCK_BOOTTIME); // this clock goes on while the device sleeps
        // Wraps around after 2^32 milliseconds, about 49.7 days. Unsigned differences stay right
        // across that: 5 - 4294967290 gives 11.
        return static_cast<uint32_t>(now.tv_sec * 1'000 + now.tv_nsec / 1'000'000);
    }

    double running() const override { return Seconds(Read(CLOCK_MONOTONIC)) - start_; }
    double audio() const override { return running(); }

private:
    double start_ = Seconds(Read(CLOCK_MONOTONIC));
};

SystemClocks& systemClocks() {
    // Built at its first use; start_ is read then, and running() counts from it.
    static SystemClocks clocks;
    return clocks;
}

ClockSource* replacement = nullptr;

const ClockSource& source() { return replacement ? *replacement : systemClocks(); }

} // namespace

DateTime DeviceClock::utcNow() { return source().utcNow(); }
DateTime DeviceClock::localNow() { return utcNow().toLocal(); }
TimeSpan DeviceClock::offsetAt(const DateTime& utc) { return source().offsetAt(utc); }
uint32_t DeviceClock::ticks() { return source().ticks(); }
double DeviceClock::running() { return source().running(); }
double DeviceClock::audio() { return source().audio(); }

// Returns the old pointer so that a caller such as ManualClock can put it back.
ClockSource* DeviceClock::Use(ClockSource* source) { return std::exchange(replacement, source); }

} // namespace Engine
