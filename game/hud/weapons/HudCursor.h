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

// Contracts while the commander aims, and fades out while he can't fire. Its object needs a CanvasGroup and a
// BatchColorModifier, and a HudCursorAnimatorManager on itself or below. In standard aiming the object is deactivated.
class HudCursor : public Engine::Component {
public:
    float visibility = 0.6f; // the alpha while he doesn't aim
    float aimVisibility = 1;
    float smoothing = 5; // of the alpha
    float speed = 4;     // the animator's speed

    Engine::Color color() const;
    void setColor(const Engine::Color& color);

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<HudCursorAnimatorManager> animatorManager_;
    Engine::Ref<Engine::CanvasGroup> group_;
    Engine::Ref<Framework::BatchColorModifier> color_;
    Framework::LerpSmoothing alpha_;
};

} // namespace Olvex::Game
