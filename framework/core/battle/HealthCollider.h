// A part of a body that is hit on its own.
#pragma once

#include "framework/core/EventManager.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework {

// Stands beside the collider of a body part, on an object with an EventManager of its own, and hands the hits on to the
// body.
class HealthCollider : public StaticBehaviour {
public:
    Engine::Ref<EventManager> health; // of the body
    float factor = 1;                 // times the damage
    HitBone bone = HitBone::Hips;

protected:
    void HookEvents() override;

    virtual void HandleHit(EventManager::Sender sender, HitEventArgs& hit);
};

} // namespace Olvex::Framework
