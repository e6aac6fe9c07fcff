// The phone's vibrator.
#pragma once

#include <cstdint>
#include <vector>

namespace Olvex::Plugins {

// On other devices nothing happens.
class AndroidPlayerBridge {
public:
    static bool hasVibrator() { return true; } // the phone isn't asked whether it has one
    static void Vibrate();
    static void Vibrate(int64_t milliseconds);
    // The pattern is pause, vibration, pause and so on, in milliseconds. It repeats from index `repeat`; -1: plays
    // once.
    static void Vibrate(const std::vector<int64_t>& pattern, int32_t repeat);
    static void CancelVibrate();
};

} // namespace Olvex::Plugins
