#include "framework/core/TimeWatch.h"

#include "engine/time/Time.h"

namespace Olvex::Framework {

namespace {
// Five physics steps of 0.02 s add up to slightly less than 0.1 s. A timer of 0.1 s must be over then all the same.
constexpr float AllButRounding = 1 - 2 * std::numeric_limits<float>::epsilon();
} // namespace

double TimeWatch::now() const { return useRealTime_ ? Engine::Time::exactRealNow() : Engine::Time::exactNow(); }

void TimeWatch::Begin(float length, bool useRealTime) {
    useRealTime_ = useRealTime;
    length_ = duration_ = length;
    startTime_ = now();
    isEnabled_ = true;
}

void TimeWatch::BeginOrAdd(float length, bool useRealTime) {
    if (isOver()) return Begin(length, useRealTime);
    duration_ += length;
    length_ += length;
}

void TimeWatch::End() {
    isEnabled_ = false;
    useRealTime_ = false;
}

bool TimeWatch::isOver() const { return !isEnabled_ || passed() >= duration_ * AllButRounding; }

float TimeWatch::elapsedTime() const { return isEnabled_ ? passed() : 0; }

float TimeWatch::timeLeft() const { return isEnabled_ ? std::max(0.0f, duration_ - passed()) : 0; }

float TimeWatch::percent() const {
    if (!isEnabled_) return 0;
    if (length_ == 0) return 1;
    return std::clamp(passed() / length_, 0.0f, 1.0f);
}

} // namespace Olvex::Framework
