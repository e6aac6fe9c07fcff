// A timer on the server's clock, for what must go on while the game is closed.
#pragma once

#include "engine/time/DateTime.h"

namespace Olvex::Framework {

// Works like TimeWatch, but counts in `UniversalTime::now()`. So neither the device's clock nor the game's time scale
// changes it, and it runs on while the game is closed.
class SafeTimeWatch {
public:
    void Begin(float length); // seconds
    void BeginOrAdd(float length);
    void End();

    bool isEnabled() const { return isEnabled_; }
    const Engine::DateTime& startTime() const { return startTime_; }
    const Engine::DateTime& overTime() const { return overTime_; }
    float length() const { return length_; }

    bool isOver() const; // also true if it was never begun
    bool isEnabledAndOver() const { return isEnabled_ && isOver(); }
    bool isEnabledButNotOver() const { return isEnabled_ && !isOver(); }
    float elapsedTime() const; // 0 when it is not enabled; keeps growing after the timer is over
    float timeLeft() const;
    float percent() const; // 0 to 1

private:
    Engine::DateTime startTime_;
    Engine::DateTime overTime_;
    float length_ = 0;
    bool isEnabled_ = false;
};

} // namespace Olvex::Framework
