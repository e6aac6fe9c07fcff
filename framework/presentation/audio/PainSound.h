// Plays cries of pain when a body is hurt or dies.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Framework {

class Health;

// Not every hit causes a cry: there is a minimum interval. The sound comes from the list for the pain's degree; if that
// list is empty, from the next weaker one.
class PainSound : public StaticBehaviour {
public:
    SoundClips small;
    SoundClips medium;
    SoundClips large;
    SoundClips huge;
    SoundClips die;
    MinMax interval{0.5f, 1.5f}; // seconds between two cries; strong pain only waits for the minimum

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    void HandleDamage(const Engine::Vector3& point, float damage, HitEventArgs& hit);
    void HandleDie(EventManager::Sender sender);
    void PlaySound(const SoundClips& sounds);

    Engine::Ref<Engine::SoundSource> audio_;
    Engine::Ref<Health> health_;
    TimeWatch intervalWatch_;
    TimeWatch soundWatch_; // keeps two cries from starting at the same time
};

} // namespace Olvex::Framework
