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
        utc += TimeSpan::FromSeconds(seconds);
        tickCount += static_cast<uint32_t>(std::llround(seconds * 1000));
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
    ClockSource* previous_ = DeviceClock::Use(this);
};

} // namespace Engine
