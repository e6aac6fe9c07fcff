// The device's clocks.
#pragma once

#include <cstdint>

#include "engine/time/DateTime.h"

namespace Engine {

// Where the readings come from. A test or a replay puts its own in the place of the system's.
class ClockSource {
public:
    virtual ~ClockSource() = default;
    virtual DateTime utcNow() const = 0;
    virtual TimeSpan offsetAt(const DateTime& utc) const = 0;
    virtual uint32_t ticks() const = 0;
    virtual double running() const = 0;
    virtual double audio() const = 0;
};

// The only way to ask the device for the time: nothing else reads the system's clocks.
class DeviceClock {
public:
    static DateTime utcNow();
    static DateTime localNow();
    // How far local time is ahead of UTC at an instant, in any year.
    static TimeSpan offsetAt(const DateTime& utc);

    // Milliseconds, whatever happens to the date. The counter wraps: only differences mean something.
    static uint32_t ticks();
    // Seconds since the program began; never set back.
    static double running();
    // Seconds on the clock by which sounds are scheduled.
    static double audio();

    // The source must outlive its use; none stands for the system's clocks. Returns the one used before.
    static ClockSource* Use(ClockSource* source);
};

} // namespace Engine
