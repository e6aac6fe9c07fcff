// Cries of pain.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Framework {

class Health;

// A body cries out when it is hurt, though not at every hit, and when it dies. The worse the pain, the louder the list
// that is drawn from; an empty one leaves it to the next below.
class PainSound : public StaticBehaviour {
public:
    SoundClips small;
    SoundClips medium;
    SoundClips large;
    SoundClips huge;
    SoundClips die;
    MinMax interval{0.5f, 1.5f}; // seconds between two cries; large pain waits for the shortest time only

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
    TimeWatch soundWatch_; // keeps two cries from beginning together
};

} // namespace Olvex::Framework
