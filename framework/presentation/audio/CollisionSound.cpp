#include "framework/presentation/audio/CollisionSound.h"

namespace Olvex::Framework {

void CollisionSound::Created() { sound_ = Find<RandomSound>(); }

void CollisionSound::ContactBegan(const Engine::Contact&) {
    if (!wait_.isOver()) return;
    wait_.Begin(interval.Random());
    if (sound_) sound_->PlaySound();
}

} // namespace Olvex::Framework
