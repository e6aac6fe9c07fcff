/*
 * Changes the health by the speed times the frame time in each frame while enabled. Each change
 * that Health reports decides anew whether frames are needed and, unless the health is invincible,
 * restarts the delay; healing waits for that delay, draining doesn't.
 */
#include "framework/core/battle/HealthRegenerator.h"

#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"

namespace Olvex::Framework {

void HealthRegenerator::Created() {
    health_ = &object().Need<Health>();
    health_->healthChange.Add(this, &HealthRegenerator::HandleHealthChange);
    Wake();
}

void HealthRegenerator::Wake() { setEnabled(regenerateSpeed != 0 && health_->currentHealth() < health_->maxHealth); }

void HealthRegenerator::HandleHealthChange(Health& health, const HealthChangeEventArgs&) {
    Wake();
    if (!health.invincible) delayWatch_.Begin(regenerateDelay);
}

void HealthRegenerator::FrameStep() {
    if (regenerateSpeed == 0) return setEnabled(false);
    if (health_->isDead() || (regenerateSpeed > 0 && !delayWatch_.isEnabledAndOver())) return;
    const TimeWatch before = delayWatch_;
    // At a speed of 5 and a frame of 0.02 seconds this adds 0.1.
    health_->setCurrentHealth(health_->currentHealth() + regenerateSpeed * Engine::Time::frameTime());
    delayWatch_ = before; // its own healing must not restart the delay
}

} // namespace Olvex::Framework
