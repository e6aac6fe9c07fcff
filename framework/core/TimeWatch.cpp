#include "framework/core/TimeWatch.h"

#include "engine/time/Time.h"

namespace Olvex::Framework {

float TimeWatch::now() const { return useRealTime_ ? Engine::Time::realNow() : Engine::Time::now(); }

void TimeWatch::Begin(float length, bool useRealTime) {
    useRealTime_ = useRealTime;
    length_ = length;
    startTime_ = now();
    overTime_ = startTime_ + length;
    isEnabled_ = true;
}

void TimeWatch::BeginOrAdd(float length, bool useRealTime) {
    if (isOver()) return Begin(length, useRealTime);
    overTime_ += length;
    length_ += length;
}

void TimeWatch::End() {
    startTime_ = 0;
    isEnabled_ = false;
    useRealTime_ = false;
}

bool TimeWatch::isOver() const { return !isEnabled_ || now() >= overTime_; }

float TimeWatch::elapsedTime() const { return isEnabled_ ? now() - startTime_ : 0; }

float TimeWatch::timeLeft() const { return isEnabled_ ? std::max(0.0f, overTime_ - now()) : 0; }

float TimeWatch::percent() const {
    if (!isEnabled_) return 0;
    if (length_ == 0) return 1;
    return std::clamp((now() - startTime_) / length_, 0.0f, 1.0f);
}

} // namespace Olvex::Framework
