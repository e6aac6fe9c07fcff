/*
 * Copies the alpha of a Fading to a CanvasGroup when enabled and on each unpaused frame.
 */
#include "framework/ui/motion/FadingCanvas.h"

#include "engine/canvas/CanvasGroup.h"
#include "framework/core/app/Global.h"
#include "framework/core/sequences/Fading.h"

namespace Olvex::Framework {

void FadingCanvas::GetReferences() {
    DynamicBehaviour::GetReferences();
    if (!fading) fading = Find<Fading>();
    group_ = Find<Engine::CanvasGroup>();
}

void FadingCanvas::Enabled() {
    DynamicBehaviour::Enabled();
    // Applied at once, even during a pause, so that the group doesn't keep an old alpha until
    // FrameStep.
    TakeAlpha();
}

void FadingCanvas::FrameStep() {
    if (!Global::isGamePaused) TakeAlpha();
}

void FadingCanvas::TakeAlpha() {
    if (fading && group_) group_->setAlpha(fading->alpha());
}

} // namespace Olvex::Framework
