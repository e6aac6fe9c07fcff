// Gives a body part its own damage factor.
#pragma once

#include "framework/core/EventManager.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework {

// Stands beside the collider of a body part, on an object with its own EventManager, and passes the hits on to the
// whole body's EventManager.
class HealthCollider : public StaticBehaviour {
public:
    Engine::Ref<EventManager> health; // the event manager of the whole body
    float factor = 1;                 // multiplies the damage
    HitBone bone = HitBone::Hips;

protected:
    void HookEvents() override;

    virtual void HandleHit(EventManager::Sender sender, HitEventArgs& hit);
};

} // namespace Olvex::Framework
