/*
 * Adds fire and wrecks to an object that explodes. When health falls to fireHealthThreshold,
 * Ignite spawns the fires and lets the regenerator drain health, which can lead to the death that
 * HandleDie answers. HandleCached makes the object ready for its next use. mayIgnite_ ties these
 * steps together: fire or death clears it, and the return to the pool sets it again.
 */
#include "framework/gameplay/explosions/ExplosiveObject.h"

#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HealthRegenerator.h"
#include "framework/core/pool/CacheManager.h"

namespace Olvex::Framework::Dynamics {

using namespace Engine;

void ExplosiveObject::Created() {
    Explosive::Created();
    if (firePositions.empty()) firePositions = {&object()};
    // No fire burns yet, but a regenerator must stand still until the object is ignited.
    PutOut();
    Utility::Activate(explodedObjects, false);
}

void ExplosiveObject::GetReferences() {
    Explosive::GetReferences();
    if (!health) health = Find<Health>();
    if (!health) return Log::Warning("ExplosiveObject needs a Health component on the same object", this);
    regenerator_ = health->Find<HealthRegenerator>();
}

void ExplosiveObject::HookEvents() {
    Explosive::HookEvents();
    if (health) health->healthChange.Add(this, &ExplosiveObject::HandleHealthChange);
}

void ExplosiveObject::Destroyed() {
    Explosive::Destroyed();
    Utility::Activate(explodedObjects, true);
}

// ---- The fire ----

void ExplosiveObject::HandleHealthChange(Health& sender, const HealthChangeEventArgs&) {
    if (mayIgnite_ && sender.currentHealth() <= fireHealthThreshold) Ignite();
}

void ExplosiveObject::Ignite() {
    // Cleared first, because the drain itself changes health and would otherwise light new fires
    // with each loss.
    mayIgnite_ = false;
    if (fireDamageSpeed != 0 && regenerator_) {
        // A negative speed takes health away; 5 and -5 both end up as -5.
        regenerator_->regenerateSpeed = -std::abs(fireDamageSpeed);
        regenerator_->setEnabled(true);
    } else if (fireDamageSpeed != 0) {
        Log::Warning(
            "an explosive object with FireDamageSpeed must have a HealthRegenerator component attached to Health",
            &object());
    }
    health->setEnabled(true);
    for (const Ref<Object>& position : firePositions) {
        if (!firePrefab || !position) continue;
        Object* fire =
            CacheManager::Spawn(firePrefab.get(), position->place().position(), position->place().rotation());
        fire->setParent(position.get());
        fires_.push_back(fire);
    }
}

void ExplosiveObject::PutOut() {
    if (regenerator_) {
        regenerator_->regenerateSpeed = 0;
        regenerator_->setEnabled(false);
    }
    for (const Ref<Object>& fire : fires_) {
        if (!fire) continue;
        // Detached first, so that the fire in the pool no longer hangs on this object and isn't
        // moved or destroyed with it.
        fire->setParent(nullptr);
        CacheManager::DestroyCache(fire.get());
    }
    fires_.clear();
}

// ---- Death and return to the pool ----

void ExplosiveObject::HandleDie(EventManager::Sender sender) {
    mayIgnite_ = false; // the event may come before the loss of health, which must not start a fire
    Explosive::HandleDie(sender);
    for (Collider* collider : object().FindAll<Collider>()) {
        // Colliders that were already off aren't listed, so HandleCached won't switch them on. A
        // repeated die event adds no duplicates, since the colliders are off by then.
        if (collider->enabled()) switchedOff_.push_back(collider);
        collider->setEnabled(false);
    }
    PutOut();
    Utility::Activate(explodedObjects, true);
}

void ExplosiveObject::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    Explosive::HandleCached(sender, args);
    // The object may return to its pool without having died, while its fires still burn.
    PutOut();
    mayIgnite_ = true;
    for (const Ref<Collider>& collider : switchedOff_) {
        if (collider) collider->setEnabled(true);
    }
    switchedOff_.clear();
    for (const Ref<Object>& wreck : explodedObjects) {
        if (wreck && wreck->IsBelow(object())) wreck->setActive(false); // wrecks elsewhere in the scene stay visible
    }
}

} // namespace Olvex::Framework::Dynamics
