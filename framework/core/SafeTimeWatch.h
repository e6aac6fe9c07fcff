// The timer on the server's clock.
#pragma once

#include "engine/time/DateTime.h"

namespace Olvex::Framework {

// The twin of TimeWatch that runs on `UniversalTime::now()`: also while the game is closed, whatever the device's clock
// and the time scale say.
class SafeTimeWatch {
public:
    void Begin(float length); // seconds
    void BeginOrAdd(float length);
    void End();

    bool isEnabled() const { return isEnabled_; }
    const Engine::DateTime& startTime() const { return startTime_; }
    const Engine::DateTime& overTime() const { return overTime_; }
    float length() const { return length_; }

    bool isOver() const; // also when it was never begun
    bool isEnabledAndOver() const { return isEnabled_ && isOver(); }
    bool isEnabledButNotOver() const { return isEnabled_ && !isOver(); }
    float elapsedTime() const; // 0 when it is not enabled; grows past the length
    float timeLeft() const;
    float percent() const; // 0 to 1

private:
    Engine::DateTime startTime_;
    Engine::DateTime overTime_;
    float length_ = 0;
    bool isEnabled_ = false;
};

} // namespace Olvex::Framework
