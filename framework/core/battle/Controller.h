// The base class of everything that acts in a battle.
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

// A controller is registered with the controller managers while it is in the game, dead or alive. Its spawner is told
// once that the object is gone: at its death, its return to the pool or its destruction, whichever comes first.
class Controller : public DynamicBehaviour {
public:
    uint16_t controllerId = 0;

    Health* health() const { return health_.get(); } // of the same object, or none
    void setHealth(Health* health);

    // The behaviour tree that steers the object. Setting one resets the old one, even if they are the same.
    const std::shared_ptr<AI::IBehaviorTree>& behavior() const { return *behavior_; }
    void setBehavior(std::shared_ptr<AI::IBehaviorTree> behavior);

    Spawner* spawner() const { return spawner_.get(); } // none after the spawner was told that the object is gone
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

    virtual bool registerable() const { return true; } // whether to register with the controller managers
    virtual void Initialize() {}                       // called once, at the first start
    virtual void Reboot() {}    // called at the first start and whenever the controller is enabled again
    virtual void OnSpawned() {} // called when the spawner is set, and after it was told that the object is gone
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
