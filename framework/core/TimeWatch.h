// The timer that the whole game uses.
#pragma once

namespace Olvex::Framework {

// A small value held by its owner. Begin it with a length in seconds, then ask; nothing runs in between.
//
//     if (reload_.isEnabledAndOver()) {
//         reload_.End();
//         Load();
//     }
class TimeWatch {
public:
    void Begin(float length, bool useRealTime = false);
    void BeginOrAdd(float length, bool useRealTime = false); // a running timer gets longer and keeps its clock
    void End();

    bool isEnabled() const { return isEnabled_; }
    bool useRealTime() const { return useRealTime_; } // false: game time, which the time scale slows and stops
    float startTime() const { return isEnabled_ ? static_cast<float>(startTime_) : 0; }
    float overTime() const { return static_cast<float>(startTime_ + duration_); }
    float length() const { return length_; }
    void setLength(float length) { length_ = length; } // changes only `percent`, not when the timer is over

    bool isOver() const; // also true if it was never begun
    bool isEnabledAndOver() const { return isEnabled_ && isOver(); }
    bool isEnabledButNotOver() const { return isEnabled_ && !isOver(); }
    float elapsedTime() const; // 0 when it is not enabled; keeps growing after the timer is over
    float timeLeft() const;
    float percent() const; // 0 to 1

private:
    double now() const;
    float passed() const { return static_cast<float>(now() - startTime_); }

    double startTime_ = 0; // a double, so that it stays exact in a long run
    float duration_ = 0;   // from the start until the timer is over
    float length_ = 0;
    bool isEnabled_ = false;
    bool useRealTime_ = false;
};

} // namespace Olvex::Framework
