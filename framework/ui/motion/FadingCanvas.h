// Fades all that is below an object of a canvas.
#pragma once

#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class CanvasGroup;
}

namespace Olvex::Framework {

class Fading;

// The CanvasGroup on its object takes the alpha of a Fading, except while the game is paused.
class FadingCanvas : public DynamicBehaviour {
public:
    Engine::Ref<Fading> fading; // that of its own object, unless another one is set

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    void TakeAlpha();

    Engine::Ref<Engine::CanvasGroup> group_;
};

} // namespace Olvex::Framework
