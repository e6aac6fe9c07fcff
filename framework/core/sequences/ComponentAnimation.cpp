/*
 * Advances a time along the curve while playing and hands the value plus offset to EvaluateValue.
 * Replay and Reverse set the sign of speed, which decides the direction and the end at which the
 * animation stops.
 */
#include "framework/core/sequences/ComponentAnimation.h"

#include "engine/math/Math.h"
#include "engine/time/Time.h"

namespace Olvex::Framework {

namespace {

bool GoesOn(Engine::WrapMode mode) { return mode == Engine::WrapMode::Loop || mode == Engine::WrapMode::PingPong; }

} // namespace

float ComponentAnimation::maxTime() const { return curve.keys().empty() ? 1 : curve.lastTime(); }

float ComponentAnimation::duration() const {
    constexpr float SlowestSpeed = 0.01f;
    // A curve of 2 seconds takes 4 at speed 0.5 or -0.5. Near speed zero the plain length is
    // returned instead of a huge or infinite value.
    return std::abs(speed) > SlowestSpeed ? maxTime() / std::abs(speed) : maxTime();
}

float ComponentAnimation::Wrap(float time) const { return maxTime() > 0 ? Engine::Math::Repeat(time, maxTime()) : 0; }

void ComponentAnimation::Replay(float startTime) {
    speed = std::abs(speed);
    isPlaying = true;
    SetTime(Wrap(startTime));
}

void ComponentAnimation::Reverse(float startTime) {
    speed = -std::abs(speed);
    isPlaying = true;
    // The end itself isn't wrapped, since Repeat would turn it into 0 and leave nothing to play
    // backwards.
    SetTime(startTime > maxTime() ? Wrap(startTime) : startTime);
}

void ComponentAnimation::SetTime(float time) {
    time_ = time;
    EvaluateValue(curve.at(time) + offset);
}

void ComponentAnimation::Enabled() {
    if (oncePlayed_ && !everyTime) return;
    oncePlayed_ = true;
    Replay();
}

void ComponentAnimation::FrameStep() {
    if (!isPlaying) return;
    const float time = time_ + speed * (realtime ? Engine::Time::realFrameTime() : Engine::Time::frameTime());
    const bool forwards = speed >= 0;
    const bool isOver = forwards ? time > maxTime() : time < 0;
    if (isOver && !GoesOn(forwards ? curve.after : curve.before)) {
        isPlaying = false;
        SetTime(forwards ? maxTime() : 0);
    } else {
        SetTime(time);
    }
}

} // namespace Olvex::Framework
