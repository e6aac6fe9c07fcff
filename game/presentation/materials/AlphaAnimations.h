// Fade lines and materials along a curve. Without a renderer they do nothing.
#pragma once

#include <string>

#include "engine/picture/materials/MaterialProperty.h"
#include "framework/core/sequences/ComponentAnimation.h"

namespace Engine {
class LineRenderer;
class Renderer;
} // namespace Engine

namespace Olvex::Game {

// Fades both ends of a line.
class LineAlphaAnimation : public Framework::ComponentAnimation {
public:
    void SetTarget(Engine::Object& target) override;

    void Created() override { SetTarget(object()); }

protected:
    void EvaluateValue(float value) override;

private:
    Engine::Ref<Engine::LineRenderer> renderer_;
};

// Fades a colour in the renderer's own copy of its material.
class MaterialAlphaAnimation : public Framework::ComponentAnimation {
public:
    std::string parameter = "_TintColor";

    void SetTarget(Engine::Object& target) override;

    void Created() override;

protected:
    void EvaluateValue(float value) override;

private:
    Engine::Ref<Engine::Renderer> renderer_;
    Engine::MaterialProperty property_;
};

} // namespace Olvex::Game
