// A clock that moves only when it is told to.
#pragma once

#include <cmath>

#include "engine/time/DeviceClock.h"

namespace Engine {

// The device's clock for as long as it lives.
class ManualClock : public ClockSource {
public:
    explicit ManualClock(const DateTime& utc = DateTime(2024, 1, 1)) : utc(utc.withKind(DateKind::Utc)) {}
    ManualClock(const ManualClock&) = delete;
    ManualClock& operator=(const ManualClock&) = delete;
    ~ManualClock() override { DeviceClock::Use(previous_); }

    // Moves all clocks on together.
    void Advance(double seconds) {
        rest_ += seconds * 1000;
        const int64_t milliseconds = std::llround(rest_);
        rest_ -= static_cast<double>(milliseconds);
        utc += TimeSpan::FromMilliseconds(static_cast<double>(milliseconds));
        tickCount += static_cast<uint32_t>(milliseconds);
        runningSeconds += seconds;
        audioSeconds += seconds;
    }

    // Each may be set alone, as when the player changes the device's date.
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
    double rest_ = 0; // the part of a millisecond that date and ticks have yet to show
    ClockSource* previous_ = DeviceClock::Use(this);
};

} // namespace Engine
