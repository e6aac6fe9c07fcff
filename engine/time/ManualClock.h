// A clock that only moves when it is told to, for tests and simulations.
#pragma once

#include <cmath>

#include "engine/time/DeviceClock.h"

namespace Engine {

// Replaces the device's clocks as long as it exists.
class ManualClock : public ClockSource {
public:
    explicit ManualClock(const DateTime& utc = DateTime(2024, 1, 1)) : utc(utc.withKind(DateKind::Utc)) {}
    ManualClock(const ManualClock&) = delete;
    ManualClock& operator=(const ManualClock&) = delete;
    ~ManualClock() override { DeviceClock::Use(previous_); }

    // Advances all clocks by the same time.
    void Advance(double seconds) {
        rest_ += seconds * 1000;
        const int64_t milliseconds = std::llround(rest_);
        rest_ -= static_cast<double>(milliseconds);
        utc += TimeSpan::FromMilliseconds(static_cast<double>(milliseconds));
        tickCount += static_cast<uint32_t>(milliseconds);
        runningSeconds += seconds;
        audioSeconds += seconds;
    }

    // Each clock may be set separately, for example as if the player had changed the date.
    DateTime utc;
    TimeSpan offset;
    uint32_t tickCount = 0;
    double runningSeconds = 0;
    double audioSeconds = 0;

    DateTime utcNow() const override { return utc; }
    TimeSpan offsetAt(const DateTime&) const override { return offset; }
    uint32_t ticks() const override { return tickCount; }
    double running() const override { return runningSeconds; }
    double audio() const override { return audioSeconds; }

private:
    double rest_ = 0; // the part of a millisecond that date and ticks don't show yet
    ClockSource* previous_ = DeviceClock::Use(this);
};

} // namespace Engine
