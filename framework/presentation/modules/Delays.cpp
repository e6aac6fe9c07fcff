/*
 * Switches components or objects to a temporary state and, once a watch has run out, to the final
 * one; StartupDelay waits in a routine instead. DelayedComponent does the timing, while its
 * subclasses fill delayed_ in GetReferences and choose the clock.
 */
#include "framework/presentation/modules/Delays.h"

#include "engine/objects/Routine.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/core/Utility.h"

namespace Olvex::Framework::Modules {

void DelayedComponent::Enabled() {
    DynamicBehaviour::Enabled();
    startWatch_.Begin(delay, usesRealTime());
    if (delayed_) delayed_->setEnabled(false);
}

void DelayedComponent::FrameStep() {
    if (!startWatch_.isEnabledAndOver()) return;
    startWatch_.End();
    if (delayed_) delayed_->setEnabled(true);
}

void DelayRender::GetReferences() {
    DelayedComponent::GetReferences();
    delayed_ = Find<Engine::Renderer>();
}

void DelayCollider::GetReferences() {
    DelayedComponent::GetReferences();
    delayed_ = object().FindBelow<Engine::Collider>();
}

void ActiveDelay::Enabled() {
    // With everyTime false, a later enabling returns before it touches the objects or the watch,
    // so the objects keep their state.
    if (played_ && !everyTime) return;
    played_ = true;
    Utility::Activate(objects, !active);
    watch_.Begin(delay, realtime);
}

void ActiveDelay::FrameStep() {
    if (!watch_.isEnabledAndOver()) return;
    watch_.End();
    Utility::Activate(objects, active);
}

void StartupDelay::Started() { Start(Wait()); }

Engine::Routine StartupDelay::Wait() {
    co_await Engine::Seconds(delay);
    events();
}

} // namespace Olvex::Framework::Modules
