/*
 * Answers damage and death events with a random cry from a list chosen by the degree of pain.
 * `intervalWatch_` spaces the cries of pain, while `soundWatch_` blocks any cry for 0.1 seconds
 * after the last one.
 */
#include "framework/presentation/audio/PainSound.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Framework {

void PainSound::GetReferences() {
    StaticBehaviour::GetReferences();
    audio_ = NeedSource(*this);
    health_ = Find<Health>();
    if (!health_) Engine::Log::Warning("Can not find Health for PainSound behaviour : " + object().name, this);
}

void PainSound::HookEvents() {
    StaticBehaviour::HookEvents();
    if (health_) health_->damage.Add(this, &PainSound::HandleDamage);
    if (events()) events()->die.Add(this, &PainSound::HandleDie);
}

// Registered only if there is a Health, so `health_` needs no check here.
void PainSound::HandleDamage(const Engine::Vector3&, float, HitEventArgs& hit) {
    if (health_->isDead() || health_->invincible || hit.pain == PainDegree::None) return;
    const SoundClips* sounds = &small;
    bool urgent = false;
    // Each stronger list replaces the choice only if it has clips. Huge pain with `large` and
    // `huge` empty uses `medium` and isn't urgent.
    if (hit.pain >= PainDegree::Medium && !medium.empty()) sounds = &medium;
    if (hit.pain >= PainDegree::Large && !large.empty()) {
        sounds = &large;
        urgent = true;
    }
    if (hit.pain >= PainDegree::Huge && !huge.empty()) {
        sounds = &huge;
        urgent = true;
    }
    // If the wait drawn was 1.2 seconds and the minimum is 0.5, an urgent cry may come after 0.5,
    // others only after 1.2.
    if (urgent && intervalWatch_.elapsedTime() > interval.min) intervalWatch_.End();
    if (!intervalWatch_.isOver()) return;
    PlaySound(*sounds);
    const Engine::Random::ForShow chance;
    intervalWatch_.Begin(interval.Random());
}

void PainSound::HandleDie(EventManager::Sender) {
    // Lets the death cry sound even right after a cry of pain.
    soundWatch_.End();
    PlaySound(die);
}

void PainSound::PlaySound(const SoundClips& sounds) {
    if (sounds.empty() || !audio_ || !soundWatch_.isOver()) return;
    soundWatch_.Begin(0.1f);
    PlayOneShot(audio_, DrawClip(sounds, *this), SoundCategory::Voice);
}

} // namespace Olvex::Framework
