// A timer on the audio clock, by which sounds are scheduled.
#pragma once

#include <algorithm>

#include "engine/sound/Sound.h"

namespace Olvex::Framework {

// Works like a TimeWatch. It stops while all sound is paused.
class AudioTimeWatch {
public:
    void Begin(double length) {
        startTime_ = Engine::Sound::now();
        length_ = length;
        overTime_ = startTime_ + length;
        isEnabled_ = true;
    }
    void End() {
        startTime_ = 0;
        isEnabled_ = false;
    }

    bool isEnabled() const { return isEnabled_; }
    double startTime() const { return startTime_; }
    double overTime() const { return overTime_; }
    double length() const { return length_; }
    void setLength(double length) { length_ = length; } // changes only `percent`, not when the timer is over

    bool isOver() const { return !isEnabled_ || Engine::Sound::now() >= overTime_; }
    bool isEnabledAndOver() const { return isEnabled_ && isOver(); }
    bool isEnabledButNotOver() const { return isEnabled_ && !isOver(); }
    double elapsedTime() const { return isEnabled_ ? Engine::Sound::now() - startTime_ : 0; }
    double timeLeft() const { return isEnabled_ ? std::max(0.0, overTime_ - Engine::Sound::now()) : 0; }
    double percent() const { return isEnabled_ ? std::clamp(elapsedTime() / length_, 0.0, 1.0) : 0; } // 0 to 1

private:
    double startTime_ = 0;
    double overTime_ = 0;
    double length_ = 0;
    bool isEnabled_ = false;
};

} // namespace Olvex::Framework
