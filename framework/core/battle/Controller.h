// The base of everything that acts in a battle.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"

namespace Olvex::Framework {

class Health;
class Spawner;
namespace AI {
class IBehaviorTree;
}

// Known to the controller managers while it is in the game, dead or alive. Its spawner hears once that it is gone,
// whatever comes first: death, the return to the pool, or its end.
class Controller : public DynamicBehaviour {
public:
    uint16_t controllerId = 0;

    Health* health() const { return health_.get(); } // of the same object, or none
    void setHealth(Health* health);

    // Steers the object. The one that is replaced is reset, also when it is the same.
    const std::shared_ptr<AI::IBehaviorTree>& behavior() const { return *behavior_; }
    void setBehavior(std::shared_ptr<AI::IBehaviorTree> behavior);

    Spawner* spawner() const { return spawner_.get(); } // none once it has heard
    void setSpawner(Spawner* spawner);
    void NotifySpawner();

    bool isStartInitialized() const { return *isStartInitialized_; }
    bool isRegistered() const { return *isRegistered_; }

    void DestroySelf() override;

    void Enabled() override;
    void Started() override;
    void Destroyed() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

    virtual bool registerable() const { return true; } // with the controller managers
    virtual void Initialize() {}                       // once, at the first start
    virtual void Reboot() {}                           // at the first start and whenever it is switched on again
    virtual void OnSpawned() {}                        // the spawner has been set or has heard
    virtual void HandleDie(EventManager::Sender sender);
    virtual void HandleHit(EventManager::Sender, HitEventArgs&) {}
    virtual void HandleCached(EventManager::Sender sender, const CacheEventArgs& args);

private:
    void Register();
    void UnRegister();

    Engine::Ref<Health> health_;
    Engine::Ref<Spawner> spawner_;
    Engine::Transient<std::shared_ptr<AI::IBehaviorTree>> behavior_;
    Engine::Transient<bool> isStartInitialized_;
    Engine::Transient<bool> isRegistered_;
};

} // namespace Olvex::Framework
