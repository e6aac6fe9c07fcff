// Fades a value between 0 and 1, such as the opacity of an element or of a cover over the screen.
#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/math/Color.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Graphic;
}

namespace Olvex::Framework {

// Fading in goes towards 0, since the component usually fades a dark cover: the scene appears. Fading out goes towards
// 1. Times are for the whole way from 0 to 1; half the way takes half the time. Enabled only during a fade.
class Fading : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Graphic> uiElement; // gets the alpha and is hidden at 0; may be none
    float startValue = 1;
    float fadeInTime = 2; // seconds, for calls that give no time
    float fadeOutTime = 2;
    bool fadeInOnAwake = false;
    bool smoothStep = false; // slower at both ends
    bool realtime = false;   // ignores the time scale and pauses of the game

    // Raised when the value reaches 0 or 1. The fade has ended by then, so a handler may start another.
    Engine::Event<> fadeInCompleted;
    Engine::Event<> fadeOutCompleted;

    float alpha() const { return smoothStep ? Engine::Math::SmoothStep(0, 1, alpha_) : alpha_; }
    void setAlpha(float alpha);
    Engine::Color ApplyAlpha(const Engine::Color& color) const { return color.withAlpha(alpha()); }

    bool isFading() const { return direction_ != Direction::None; }
    bool isFadeIn() const { return direction_ == Direction::In; }
    bool isFadeOut() const { return direction_ == Direction::Out; }
    void setIsFadeIn(bool on); // false: the fade stops where it is
    void setIsFadeOut(bool on);

    // These start from the present value and replace a fade that is under way.
    void FadeInTo(float target, float time);
    void FadeOutTo(float target, float time);
    void FadeTo(float alpha, float time); // fades in or out, whichever leads there

    // With `reset` these start from the opposite end, otherwise from the present value.
    void FadeToZero(bool reset);
    void FadeToZero(float time, bool reset);
    void FadeToZero(float time, float start, bool additive); // additive: `start` is added to the present value
    void FadeToZero(float time) = delete;
    void FadeIn(bool reset) { FadeToZero(reset); }
    void FadeToOne(bool reset);
    void FadeToOne(float time, bool reset);
    void FadeToOne(float time, float start);
    void FadeToOne(float time) = delete;
    void FadeOut(bool reset) { FadeToOne(reset); }

    void Fade() { Fade(fadeOutTime, fadeInTime); } // to 1, then back to 0
    void Fade(float outTime, float inTime);

    // Sets the value at once and ends a fade without raising events.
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

    float alpha_ = 1; // the value before `smoothStep` is applied
    Direction direction_ = Direction::None;
    float target_ = 0;
    float speed_ = 0;               // change of alpha in a second
    std::optional<float> fadeBack_; // seconds for fading in again after this fade-out
    double lastRealTime_ = 0;
};

} // namespace Olvex::Framework
