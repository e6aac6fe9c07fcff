// The phone's vibrator, with lengths and patterns.
#pragma once

#include <cstdint>
#include <vector>

namespace Olvex::Plugins {

// Off the phone nothing happens.
class AndroidPlayerBridge {
public:
    static bool hasVibrator() { return true; } // the phone is not asked
    static void Vibrate();
    static void Vibrate(int64_t milliseconds);
    // Pauses and vibrations in turn, in milliseconds; goes on from the place `repeat`, or ends when that is -1.
    static void Vibrate(const std::vector<int64_t>& pattern, int32_t repeat);
    static void CancelVibrate();
};

} // namespace Olvex::Plugins
