#include "framework/core/sequences/Fading.h"

#include "engine/canvas/Graphic.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework {

namespace {

constexpr float ShortestTime = 0.01f;
constexpr float NearZero = 0.001f;
constexpr float NearOne = 0.99f;

} // namespace

void Fading::setAlpha(float alpha) {
    alpha_ = Engine::Math::Clamp01(alpha);
    if (!uiElement) return;
    uiElement->setEnabled(this->alpha() > 0);
    uiElement->setColor(ApplyAlpha(uiElement->color()));
}

void Fading::setIsFadeIn(bool on) {
    if (on != isFadeIn()) on ? FadeToZero(false) : Turn(Direction::None);
}

void Fading::setIsFadeOut(bool on) {
    if (on == isFadeOut()) return;
    fadeBack_.reset();
    on ? FadeToOne(false) : Turn(Direction::None);
}

// ---- Fades ----

void Fading::FadeInTo(float target, float time) { Begin(Direction::In, target, time); }
void Fading::FadeOutTo(float target, float time) { Begin(Direction::Out, target, time); }

void Fading::FadeTo(float alpha, float time) {
    alpha = Engine::Math::Clamp01(alpha);
    const float now = this->alpha();
    if (now < alpha) FadeOutTo(alpha, time);
    if (now > alpha) FadeInTo(alpha, time);
}

void Fading::FadeToZero(bool reset) { FadeToZero(fadeInTime, reset); }

void Fading::FadeToZero(float time, bool reset) {
    if (reset) setAlpha(1);
    FadeInTo(0, time);
}

void Fading::FadeToZero(float time, float start, bool additive) {
    setAlpha(additive ? alpha() + start : start);
    FadeInTo(0, time);
}

void Fading::FadeToOne(bool reset) { FadeToOne(fadeOutTime, reset); }

void Fading::FadeToOne(float time, bool reset) {
    if (reset) setAlpha(0);
    FadeOutTo(1, time);
}

void Fading::FadeToOne(float time, float start) {
    setAlpha(start);
    FadeOutTo(1, time);
}

void Fading::Fade(float outTime, float inTime) { Begin(Direction::Out, 1, outTime, inTime); }

void Fading::Reset(float alpha) {
    direction_ = Direction::None;
    fadeBack_.reset();
    setAlpha(alpha);
}

void Fading::Begin(Direction direction, float target, float time, std::optional<float> fadeBack) {
    target_ = target;
    speed_ = 1 / std::max(time, ShortestTime);
    fadeBack_ = fadeBack;
    lastRealTime_ = Engine::Time::exactRealNow();
    setEnabled(true);
    Turn(direction);
}

// Callers must do nothing after this call: a handler may have started another fade.
void Fading::Turn(Direction direction) {
    const Direction before = std::exchange(direction_, direction);
    if (before == direction) return;
    if (before == Direction::In && alpha() < NearZero) fadeInCompleted();
    if (before == Direction::Out && alpha() > NearOne) fadeOutCompleted();
}

// ---- Steps ----

void Fading::Created() {
    DynamicBehaviour::Created();
    if (!isFading()) setAlpha(startValue);
    if (fadeInOnAwake) FadeToZero(true);
}

void Fading::FrameStep() {
    if (Global::isGamePaused && !realtime) return;
    const double realNow = Engine::Time::exactRealNow();
    const double seconds = realtime ? realNow - lastRealTime_ : Engine::Time::frameTime();
    lastRealTime_ = realNow;
    if (isFading()) Move(static_cast<float>(seconds) * speed_);
    if (isFading()) return;
    if (fadeBack_) {
        FadeInTo(0, *fadeBack_);
    } else {
        setEnabled(false);
    }
}

void Fading::Move(float way) {
    const float next = isFadeOut() ? alpha_ + way : alpha_ - way;
    const bool arrived = isFadeOut() ? next > target_ - NearZero : next < target_ + NearZero;
    setAlpha(arrived ? target_ : next);
    if (arrived) Turn(Direction::None);
}

} // namespace Olvex::Framework
