/*
 * Hides the renderer whenever the component is enabled and shows it again in the first frame step
 * after the delay. Ending the watch there makes this happen once for each enabling.
 */
#include "framework/presentation/modules/DelayRender.h"

#include "engine/picture/renderers/Renderer.h"

namespace Olvex::Framework::Modules {

void DelayRender::GetReferences() {
    DynamicBehaviour::GetReferences();
    renderer_ = Find<Engine::Renderer>();
}

void DelayRender::Enabled() {
    DynamicBehaviour::Enabled();
    startWatch_.Begin(delay, true);
    if (renderer_) renderer_->setEnabled(false);
}

void DelayRender::FrameStep() {
    if (!startWatch_.isEnabledAndOver()) return;
    startWatch_.End();
    if (renderer_) renderer_->setEnabled(true);
}

} // namespace Olvex::Framework::Modules
