// The crosshair of advanced aiming.
#pragma once

#include "framework/core/battle/AnimatorManager.h"
#include "framework/core/values/Smoothing.h"

namespace Engine {
class CanvasGroup;
}
namespace Olvex::Framework {
class BatchColorModifier;
}

namespace Olvex::Game {

class HudCursorAnimatorManager : public Framework::AnimatorManager {
public:
    bool zoom() const { return zoom_->value(); }
    void Focus() { zoom_->setValue(true); }
    void Unfocus() { zoom_->setValue(false); }

protected:
    void CreateParameters() override { zoom_ = &CreateBooleanParameter("Zoom"); }

private:
    Engine::Ref<Framework::BooleanParameter> zoom_;
};

// It closes in while the commander aims, and fades away while he can't fire. Its object needs a CanvasGroup and a
// BatchColorModifier, and the animator's manager on or below it. In standard aiming it switches its object off.
class HudCursor : public Engine::Component {
public:
    float visibility = 0.6f; // alpha
    float aimVisibility = 1;
    float smoothing = 5; // of the alpha
    float speed = 4;     // of the animator

    Engine::Color color() const;
    void setColor(const Engine::Color& color);

    void Created() override;
    void Started() override;
    void FrameStep() override;

private:
    Engine::Ref<HudCursorAnimatorManager> animatorManager_;
    Engine::Ref<Engine::CanvasGroup> group_;
    Engine::Ref<Framework::BatchColorModifier> color_;
    Framework::LerpSmoothing alpha_;
};

} // namespace Olvex::Game
