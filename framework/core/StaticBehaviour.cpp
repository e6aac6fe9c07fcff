/*
 * Finds an object's body and events before the component hooks itself to them, and uses one flag
 * to unhook it only once per destruction.
 */
#include "framework/core/StaticBehaviour.h"

#include "engine/physics/Body.h"
#include "framework/core/EventManager.h"
#include "framework/core/pool/CacheManager.h"

namespace Olvex::Framework {

void StaticBehaviour::Created() {
    isDestroyed_ = false;
    // Overrides of `HookEvents` may use `events()`, so the references come first.
    GetReferences();
    HookEvents();
}

// Clears only the flag; nothing is hooked again here.
void StaticBehaviour::Enabled() { isDestroyed_ = false; }

void StaticBehaviour::Destroyed() {
    if (isDestroyed_) return;
    isDestroyed_ = true;
    UnhookEvents();
}

void StaticBehaviour::DestroySelf() {
    if (!isDestroyed_) CacheManager::DestroyCache(&object());
}

void StaticBehaviour::GetReferences() {
    physicsBody_ = Find<Engine::Body>();
    events_ = Find<EventManager>();
}

void StaticBehaviour::ReplacePhysicsBody(Engine::Body* body) { physicsBody_ = body; }

} // namespace Olvex::Framework
