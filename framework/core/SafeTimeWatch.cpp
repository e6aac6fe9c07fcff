#include "framework/core/SafeTimeWatch.h"

#include "framework/core/UniversalTime.h"

namespace Olvex::Framework {

using Engine::TimeSpan;

namespace {

constexpr TimeSpan ClockError(TimeSpan::TicksPerSecond); // less is corrected each time that the clock is synchronised

} // namespace

void SafeTimeWatch::Begin(float length) {
    length_ = length;
    startTime_ = UniversalTime::now();
    overTime_ = startTime_ + TimeSpan::FromSeconds(length);
    isEnabled_ = true;
}

void SafeTimeWatch::BeginOrAdd(float length) {
    if (isOver()) return Begin(length);
    length_ += length;
    overTime_ += TimeSpan::FromSeconds(length);
}

void SafeTimeWatch::End() {
    startTime_ = Engine::DateTime();
    isEnabled_ = false;
}

// If the clock was set back to a time before its start, it would otherwise wait for as long as that, too.
bool SafeTimeWatch::isOver() const {
    const Engine::DateTime now = UniversalTime::now();
    return !isEnabled_ || now >= overTime_ || startTime_ - now > ClockError;
}

float SafeTimeWatch::elapsedTime() const {
    return isEnabled_ ? static_cast<float>((UniversalTime::now() - startTime_).totalSeconds()) : 0;
}

float SafeTimeWatch::timeLeft() const {
    return isEnabled_ ? std::max(0.0f, static_cast<float>((overTime_ - UniversalTime::now()).totalSeconds())) : 0;
}

float SafeTimeWatch::percent() const {
    if (!isEnabled_) return 0;
    if (length_ == 0) return 1;
    return std::clamp(elapsedTime() / length_, 0.0f, 1.0f);
}

} // namespace Olvex::Framework
