// A value that fades between 0 and 1: how far something is shown, or how far a screen covers what lies behind it.
#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/math/Color.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Graphic;
}

namespace Olvex::Framework {

// Fading in goes towards 0, as of a scene behind a dark screen; fading out goes towards 1. The times are those of the
// whole way, so that half of it takes half the time. It works only while it fades.
class Fading : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Graphic> uiElement; // takes the alpha and is hidden at 0; may be none
    float startValue = 1;
    float fadeInTime = 2; // seconds, where none are given
    float fadeOutTime = 2;
    bool fadeInOnAwake = false;
    bool smoothStep = false; // slow at both ends
    bool realtime = false;   // whatever the time scale, and also while the game is paused

    // Raised at 0 and at 1. The fade is over by then, so a handler may start the next one.
    Engine::Event<> fadeInCompleted;
    Engine::Event<> fadeOutCompleted;

    float alpha() const { return smoothStep ? Engine::Math::SmoothStep(0, 1, alpha_) : alpha_; }
    void setAlpha(float alpha);
    Engine::Color ApplyAlpha(const Engine::Color& color) const { return color.withAlpha(alpha()); }

    bool isFading() const { return direction_ != Direction::None; }
    bool isFadeIn() const { return direction_ == Direction::In; }
    bool isFadeOut() const { return direction_ == Direction::Out; }
    void setIsFadeIn(bool on); // off: it stops where it is
    void setIsFadeOut(bool on);

    // From where it is now. Each fade takes the place of the one under way.
    void FadeInTo(float target, float time);
    void FadeOutTo(float target, float time);
    void FadeTo(float alpha, float time); // in whichever direction

    // With `reset` it begins at the other end, else from where it is now.
    void FadeToZero(bool reset);
    void FadeToZero(float time, bool reset);
    void FadeToZero(float time, float start, bool additive); // additive: that much above where it is now
    void FadeToZero(float time) = delete;
    void FadeIn(bool reset) { FadeToZero(reset); }
    void FadeToOne(bool reset);
    void FadeToOne(float time, bool reset);
    void FadeToOne(float time, float start);
    void FadeToOne(float time) = delete;
    void FadeOut(bool reset) { FadeToOne(reset); }

    void Fade() { Fade(fadeOutTime, fadeInTime); } // to 1 and back to 0
    void Fade(float outTime, float inTime);

    // At once, ending any fade without an event.
    void Reset(float alpha);
    void FullyVisible() { Reset(1); }
    void FullyTransparent() { Reset(0); }

    void Created() override;
    void FrameStep() override;

private:
    enum class Direction : uint8_t { None, In, Out };

    void Begin(Direction direction, float target, float time, std::optional<float> fadeBack = {});
    void Turn(Direction direction);
    void Move(float way);

    float alpha_ = 1; // before smoothing
    Direction direction_ = Direction::None;
    float target_ = 0;
    float speed_ = 0;               // a second
    std::optional<float> fadeBack_; // seconds of a fade in that follows the fade out
    double lastRealTime_ = 0;
};

} // namespace Olvex::Framework
