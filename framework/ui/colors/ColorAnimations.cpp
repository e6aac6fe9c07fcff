/*
 * Turns an animation's value into a colour or an opacity and writes it to the target. The colour
 * classes calculate in EvaluateValue and pass the result to Paint, which stores it before looking
 * for a target, so currentColor stays up to date without one.
 */
#include "framework/ui/colors/ColorAnimations.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework {

using Engine::Color;

void GraphicColorAnimation::SetTarget(Engine::Object& object) { target = object.Find<Engine::Graphic>(); }

void GraphicColorAnimation::Created() {
    if (!target) SetTarget(object());
}

void GraphicColorAnimation::Paint(const Color& color) {
    currentColor_ = color;
    if (target) target->setColor(color);
}

void ColorAnimation::Created() {
    GraphicColorAnimation::Created();
    currentColor_ = defaultColor;
}

void ColorAnimation::EvaluateValue(float value) {
    using enum ColorAnimationComponent;
    const auto isOneOf = [this](auto... choices) { return ((component == choices) || ...); };
    // Starts from the present colour to preserve the other channels: RG with value 0.5 turns (1,
    // 1, 1, 1) into (0.5, 0.5, 1, 1).
    Color color = target ? target->color() : currentColor_;
    if (isOneOf(R, RG, RB, RGB, RGBA)) color.r = value;
    if (isOneOf(G, RG, GB, RGB, RGBA)) color.g = value;
    if (isOneOf(B, RB, GB, RGB, RGBA)) color.b = value;
    if (isOneOf(A, RGBA)) color.a = value;
    Paint(color);
}

void ColorBlendAnimation::EvaluateValue(float value) {
    Paint(Color::Lerp(colorStart, colorEnd, Engine::Math::Clamp01(value)));
}

// Subtracting the floor also works below zero: 2.25 gives 0.25, and -0.25 gives 0.75.
void ColorGradientAnimation::EvaluateValue(float value) { Paint(color.at(value - std::floor(value))); }

void CanvasAlphaAnimation::SetTarget(Engine::Object& object) { target = object.Find<Engine::CanvasGroup>(); }

void CanvasAlphaAnimation::Created() {
    if (!target) SetTarget(object());
}

void CanvasAlphaAnimation::EvaluateValue(float value) {
    if (target) target->setAlpha(value);
}

} // namespace Olvex::Framework
