// Colours of a canvas that follow a curve. Without a target they take the one on their own object.
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/math/Gradient.h"
#include "framework/ui/ColorAnimationBase.h"

namespace Olvex::Framework {

// Where there is no graphic it still finds its colour, for others to read.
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

// Writes the value into some channels; the others stay as the graphic has them.
class ColorAnimation : public GraphicColorAnimation {
public:
    ColorAnimationComponent component = ColorAnimationComponent::A;
    Engine::Color defaultColor = Engine::Color::White; // stands in for the graphic's, when there is none

    void Created() override;

protected:
    void EvaluateValue(float value) override;
};

class ColorBlendAnimation : public GraphicColorAnimation {
public:
    Engine::Color colorStart = Engine::Color::White; // at 0 and below
    Engine::Color colorEnd = Engine::Color::White;   // at 1 and above

protected:
    void EvaluateValue(float value) override;
};

class ColorGradientAnimation : public GraphicColorAnimation {
public:
    Engine::Gradient color; // it begins again at each whole number, also at 1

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
