// Animations that change colours in a user interface. Without a `target` they use the graphic or canvas group on their
// own object.
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/math/Gradient.h"
#include "framework/ui/ColorAnimationBase.h"

namespace Olvex::Framework {

// Without a graphic it still calculates the colour, so that other components can read it.
class GraphicColorAnimation : public ColorAnimationBase {
public:
    Engine::Ref<Engine::Graphic> target;

    Engine::Color currentColor() const override { return currentColor_; }
    void SetTarget(Engine::Object& object) override;

    void Created() override;

protected:
    void Paint(const Engine::Color& color);

    Engine::Color currentColor_;
};

// Changes only some channels of the colour.
class ColorAnimation : public GraphicColorAnimation {
public:
    ColorAnimationComponent component = ColorAnimationComponent::A;
    Engine::Color defaultColor = Engine::Color::White; // used instead of the graphic's colour if there is none

    void Created() override;

protected:
    void EvaluateValue(float value) override;
};

class ColorBlendAnimation : public GraphicColorAnimation {
public:
    Engine::Color colorStart = Engine::Color::White; // for values up to 0
    Engine::Color colorEnd = Engine::Color::White;   // for values from 1 on

protected:
    void EvaluateValue(float value) override;
};

class ColorGradientAnimation : public GraphicColorAnimation {
public:
    Engine::Gradient color; // repeats at each whole number, so that 1 gives the first colour

protected:
    void EvaluateValue(float value) override;
};

class CanvasAlphaAnimation : public ComponentAnimation {
public:
    Engine::Ref<Engine::CanvasGroup> target;

    void SetTarget(Engine::Object& object) override;

    void Created() override;

protected:
    void EvaluateValue(float value) override;
};

} // namespace Olvex::Framework
