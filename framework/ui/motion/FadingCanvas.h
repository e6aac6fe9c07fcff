// Fades everything below an object of a canvas.
#pragma once

#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class CanvasGroup;
}

namespace Olvex::Framework {

class Fading;

// Sets the alpha of the CanvasGroup on its object to that of a Fading. Doesn't update it while the game is paused.
class FadingCanvas : public DynamicBehaviour {
public:
    Engine::Ref<Fading> fading; // none: the one on its own object

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    void TakeAlpha();

    Engine::Ref<Engine::CanvasGroup> group_;
};

} // namespace Olvex::Framework
