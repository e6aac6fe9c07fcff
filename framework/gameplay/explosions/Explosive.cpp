/*
 * Sets off explosions when the object's die event arrives and removes the object after a delay.
 * The component switches itself off in Created and on again in HandleDie, so that FrameStep has
 * work just while destroyWatch_ counts. FrameStep then hands the object to CacheManager; if the
 * object goes back to its pool earlier, HandleCached stops the watch.
 */
#include "framework/gameplay/explosions/Explosive.h"

#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "framework/gameplay/explosions/ExplosionParams.h"

namespace Olvex::Framework::Dynamics {

using namespace Engine;

void Explosive::Created() {
    DynamicBehaviour::Created();
    if (expPositions.empty()) expPositions = {&object()};
    setEnabled(false);
}

void Explosive::Started() {
    if (Global::instance()) Global::instance()->Initialize(*this);
}

void Explosive::HookEvents() {
    DynamicBehaviour::HookEvents();
    if (!events()) return;
    events()->die.Add(this, &Explosive::HandleDie);
    events()->cached.Add(this, &Explosive::HandleCached);
}

void Explosive::HandleDie(EventManager::Sender) {
    for (const Ref<Object>& position : expPositions) {
        if (expPrefab && position) SpawnExplosionPrefab(position->place());
    }
    // Even a delay of 0 leaves the removal to FrameStep, so the object isn't taken away in the
    // middle of its own die event.
    if (destroyDelay >= 0) destroyWatch_.Begin(destroyDelay);
    setEnabled(destroyDelay >= 0);
}

// Other code may have returned the object to its pool before the delay was over.
void Explosive::HandleCached(EventManager::Sender, const CacheEventArgs&) {
    destroyWatch_.End();
    setEnabled(false);
}

void Explosive::SpawnExplosionPrefab(const Place& position) {
    const Quaternion rotation = (orientToExpPosition ? position : expPrefab->place()).rotation();
    const Health* health = Find<Health>();
    // Without Health or a last hit there is no cause to pass on, and the explosion keeps its own
    // source, tag and settings.
    if (const HitEventArgs* hit = health ? health->lastHit() : nullptr) {
        Explosion::SetOff(
            *expPrefab, position.position(), rotation,
            {hit->hitter.get(), hit->shooter.get(), hit->source, hit->tag, Find<ExplosionParams>(), userData.get()});
    } else {
        CacheManager::Spawn(expPrefab.get(), position.position(), rotation);
    }
}

void Explosive::FrameStep() {
    if (Global::isGamePaused || !destroyWatch_.isEnabledAndOver()) return;
    destroyWatch_.End();
    setEnabled(false);
    CacheManager::DestroyCache(&object());
}

} // namespace Olvex::Framework::Dynamics
