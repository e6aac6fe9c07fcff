// A barrel that burns, explodes and leaves a wreck.
#pragma once

#include "framework/gameplay/explosions/Explosive.h"

namespace Olvex::Framework {
class Health;
class HealthRegenerator;
struct HealthChangeEventArgs;
} // namespace Olvex::Framework

namespace Olvex::Framework::Dynamics {

// Catches fire when its health is low; the HealthRegenerator beside the Health then drains the rest. Returning to the
// pool makes it intact again.
class ExplosiveObject : public Explosive {
public:
    Engine::Ref<Health> health;                               // none: the one on the same object
    std::vector<Engine::Ref<Engine::Object>> explodedObjects; // the wreck: hidden until the explosion
    Engine::Ref<Engine::Object> firePrefab;                   // the fire's template
    std::vector<Engine::Ref<Engine::Object>> firePositions;   // one fire at each; if empty, one at the object itself
    float fireHealthThreshold = 50;
    float fireDamageSpeed = 5; // health a second

    void Created() override;
    void Destroyed() override;

protected:
    void GetReferences() override;
    void HookEvents() override;
    void HandleDie(EventManager::Sender sender) override;
    void HandleCached(EventManager::Sender sender, const CacheEventArgs& args) override;

private:
    void HandleHealthChange(Health& sender, const HealthChangeEventArgs& args);
    void Ignite();
    void PutOut();

    Engine::Ref<HealthRegenerator> regenerator_;
    bool mayIgnite_ = true;
    std::vector<Engine::Ref<Engine::Object>> fires_;
    std::vector<Engine::Ref<Engine::Collider>> switchedOff_; // colliders that the explosion has disabled
};

} // namespace Olvex::Framework::Dynamics
