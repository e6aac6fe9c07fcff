// All access to the device's clocks.
#pragma once

#include <cstdint>

#include "engine/time/DateTime.h"

namespace Engine {

// The source of all readings. Tests and replays replace the system's clocks by their own.
class ClockSource {
public:
    virtual ~ClockSource() = default;
    virtual DateTime utcNow() const = 0;
    virtual TimeSpan offsetAt(const DateTime& utc) const = 0;
    virtual uint32_t ticks() const = 0;
    virtual double running() const = 0;
    virtual double audio() const = 0;
};

// The only way to read the device's clocks, so that a test can replace them all. In the engine, two classes read the
// system's own: NewPictures measures how long its work takes, and RelaySocket talks to others with clocks of their own.
class DeviceClock {
public:
    static DateTime utcNow();
    static DateTime localNow();
    // How far local time is ahead of UTC at a given instant.
    static TimeSpan offsetAt(const DateTime& utc);

    // Milliseconds, independent of changes of the date. The counter wraps around, so only differences are meaningful.
    static uint32_t ticks();
    // Seconds since the program began; it never goes back.
    static double running();
    // Seconds on the clock by which sounds are scheduled.
    static double audio();

    // Replaces the clocks; null restores the system's. The source must outlive its use. Returns the previous one.
    static ClockSource* Use(ClockSource* source);
};

} // namespace Engine
