/*
 * Begins a new random wait with each contact it accepts; contacts during the wait are ignored and
 * don't prolong it.
 */
#include "framework/presentation/audio/CollisionSound.h"

#include "engine/time/Random.h"

namespace Olvex::Framework {

void CollisionSound::Created() { sound_ = Find<RandomSound>(); }

void CollisionSound::ContactBegan(const Engine::Contact&) {
    if (!wait_.isOver()) return;
    const Engine::Random::ForShow apart;
    wait_.Begin(interval.Random());
    if (sound_) sound_->PlaySound();
}

} // namespace Olvex::Framework
