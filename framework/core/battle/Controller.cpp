/*
 * Ties a controller's life to its registration with Global and to its spawner. The first start
 * registers, initializes and reboots it; later enabling repeats this without Initialize. Death,
 * return to the pool and destruction all lead to NotifySpawner.
 */
#include "framework/core/battle/Controller.h"

#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/IBehaviorTree.h"
#include "framework/core/battle/Spawner.h"

namespace Olvex::Framework {

void Controller::GetReferences() {
    DynamicBehaviour::GetReferences();
    health_ = Find<Health>();
}

void Controller::HookEvents() {
    DynamicBehaviour::HookEvents();
    if (!events()) return;
    events()->die.Add(this, &Controller::HandleDie);
    events()->hit.Add(this, &Controller::HandleHit);
    events()->cached.Add(this, &Controller::HandleCached);
}

void Controller::setHealth(Health* health) { health_ = health; }

void Controller::setBehavior(std::shared_ptr<AI::IBehaviorTree> behavior) {
    // Comes before the assignment, which may release the last reference to the old tree.
    if (*behavior_) (*behavior_)->Reset();
    behavior_ = std::move(behavior);
}

// ---- Joining and leaving the game ----

void Controller::Started() {
    DynamicBehaviour::Started();
    Register();
    Initialize();
    isStartInitialized_ = true;
    Reboot();
}

void Controller::Enabled() {
    DynamicBehaviour::Enabled();
    // Until Started has run, it does this work itself, so that Reboot doesn't come before
    // Initialize.
    if (!*isStartInitialized_) return;
    Register();
    Reboot();
}

void Controller::HandleDie(EventManager::Sender) { NotifySpawner(); }

void Controller::HandleCached(EventManager::Sender, const CacheEventArgs&) {
    NotifySpawner();
    UnRegister();
}

void Controller::DestroySelf() {
    NotifySpawner();
    DynamicBehaviour::DestroySelf();
}

void Controller::Destroyed() {
    NotifySpawner();
    UnRegister();
    DynamicBehaviour::Destroyed();
}

void Controller::Register() {
    // An override of registerable must give the same answer here and in UnRegister, or the
    // controller stays registered.
    if (!registerable()) return;
    Global::Register(*this);
    isRegistered_ = true;
}

void Controller::UnRegister() {
    if (!registerable()) return;
    Global::UnRegister(*this);
    isRegistered_ = false;
}

// ---- The spawner ----

void Controller::setSpawner(Spawner* spawner) {
    spawner_ = spawner;
    OnSpawned();
}

void Controller::NotifySpawner() {
    if (!spawner_) return;
    // spawner_ is cleared before the call, so a NotifySpawner that the spawner sets off in turn
    // does nothing. OnSpawned then runs without a spawner.
    std::exchange(spawner_, nullptr)->NotifySpawnedObjectIsDead(object());
    OnSpawned();
}

} // namespace Olvex::Framework
