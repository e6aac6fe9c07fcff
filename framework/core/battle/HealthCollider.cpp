/*
 * Forwards hits on a body part to the whole body's event manager, with the part's bone and scaled
 * damage.
 */
#include "framework/core/battle/HealthCollider.h"

#include "engine/base/Log.h"

namespace Olvex::Framework {

void HealthCollider::HookEvents() {
    StaticBehaviour::HookEvents();
    if (events()) {
        events()->hit.Add(this, &HealthCollider::HandleHit);
    } else {
        Engine::Log::Warning("Miss EventManager behaviour for HealthCollider", this);
    }
}

void HealthCollider::HandleHit(EventManager::Sender sender, HitEventArgs& hit) {
    if (!health) return;
    // Works on a copy, so other listeners still see the original: 20 damage with factor 1.5 is
    // passed on as 30.
    HitEventArgs own = hit;
    own.setDamage(hit.damage() * factor);
    own.bone = bone;
    health->RaiseHit(sender, own);
}

} // namespace Olvex::Framework
