// A barrel: it burns, blows up and leaves a wreck.
#pragma once

#include "framework/gameplay/explosions/Explosive.h"

namespace Olvex::Framework {
class Health;
class HealthRegenerator;
struct HealthChangeEventArgs;
} // namespace Olvex::Framework

namespace Olvex::Framework::Dynamics {

// Catches fire when its health is low; the HealthRegenerator beside that then burns it down. Back in its pool, it is
// solid again and can burn again.
class ExplosiveObject : public Explosive {
public:
    Engine::Ref<Health> health;                               // none: that of the same object
    std::vector<Engine::Ref<Engine::Object>> explodedObjects; // seen only after the blast
    Engine::Ref<Engine::Object> firePrefab;                   // a template
    std::vector<Engine::Ref<Engine::Object>> firePositions;   // a fire on each; none: on its own object
    float fireHealthThreshold = 50;
    float fireDamageSpeed = 5; // health a second

    void Created() override;
    void Destroyed() override;

protected:
    void GetReferences() override;
    void HookEvents() override;
    void UnhookEvents() override;
    void HandleDie(EventManager::Sender sender) override;
    void HandleCached(EventManager::Sender sender, const CacheEventArgs& args) override;

private:
    void HandleHealthChange(Health& sender, const HealthChangeEventArgs& args);
    void Ignite();
    void PutOut();

    Engine::Ref<HealthRegenerator> regenerator_;
    bool mayIgnite_ = true;
    std::vector<Engine::Ref<Engine::Object>> fires_;
    std::vector<Engine::Ref<Engine::Collider>> switchedOff_; // by the blast
};

} // namespace Olvex::Framework::Dynamics
