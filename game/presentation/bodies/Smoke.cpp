/*
 * Drives smoke by switching particle systems on and off or changing their rate. The cigarette runs
 * through a cycle of timed phases in its frame step, and Enter is the one place that sets phase,
 * time and emitters together. The vehicle smoke has no frame step and changes only when damage is
 * reported.
 */
#include "game/presentation/bodies/Smoke.h"

#include "engine/objects/Object.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"

namespace Olvex::Game {

using namespace Engine;

// ---- CigaretteSmock ----

void CigaretteSmock::Started() {
    const Random::ForShow apart;
    health_ = object().FindAbove<Framework::Health>();
    Enter(Phase::Smouldering, interval.Random());
}

void CigaretteSmock::FrameStep() {
    if (health_ && health_->isDead()) {
        breath->emitting = smock->emitting = false;
        return setEnabled(false);
    }
    if (!watch_.isOver()) return;
    if (phase_ == Phase::Drawing) return Enter(Phase::Breathing, duration);

    const Random::ForShow apart;
    if (phase_ == Phase::Breathing) return Enter(Phase::Smouldering, interval.Random());
    // Smouldering has ended. The direction of the next breath is chosen now, while that emitter is
    // still off.
    Vector3 angles;
    for (int axis = 0; axis < 3; ++axis) angles[axis] = Random::Range(minRotation[axis], maxRotation[axis]);
    breath->place().setLocalEulerAngles(angles);
    Enter(Phase::Drawing, 1);
}

void CigaretteSmock::Enter(Phase phase, float seconds) {
    phase_ = phase;
    watch_.Begin(seconds);
    smock->emitting = phase != Phase::Drawing;
    breath->emitting = phase == Phase::Breathing;
}

// ---- DamageSmock ----

void DamageSmock::Enabled() {
    smock->object().setActive(false);
    smock->rate = 0;
}

void DamageSmock::Started() {
    health_ = &object().Need<Framework::Health>();
    health_->damage.Add(this, &DamageSmock::HandleDamage);
}

void DamageSmock::HandleDamage(const Vector3&, float, Framework::HitEventArgs&) {
    // A maximum of 0 counts as no health left, which also avoids a division by zero.
    const float left = health_->maxHealth > 0 ? health_->currentHealth() / health_->maxHealth : 0;
    if (left > startPercent) return;
    smock->object().setActive(true);
    // With the default values, a quarter of the health left gives (0.5 - 0.25) / 0.5 = 0.5, so 6
    // particles a second. A startPercent of 0 would divide by zero and gives the full rate
    // instead.
    smock->rate = emission.Lerp(startPercent > 0 ? (startPercent - left) / startPercent : 1);
}

} // namespace Olvex::Game
