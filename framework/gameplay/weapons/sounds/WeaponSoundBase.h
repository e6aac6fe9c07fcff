// The base class of weapon sounds.
#pragma once

#include "framework/core/StaticBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework::Weapons {

class Weapon;
struct WeaponReloadEventArgs;

// Plays sounds for the weapon's events on its object's SoundSource, with the user's volume for effects.
class WeaponSoundBase : public StaticBehaviour {
public:
    using Clip = Engine::Ref<Engine::SoundClip>;

    Engine::Ref<Weapon> weapon; // none: the one on the same object
    Clip emptySound;

    void PlaySound(const Clip& clip); // once; other sounds go on
    virtual void PlayReloadSound(bool complete) = 0;
    void PlayReloadSoundClip(const Clip& clip);
    void CancelReloadSound(); // stops all sounds of the source, but only during a reload sound

    void ValuesEdited() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

    Engine::SoundSource* audioSource() const { return audioSource_.get(); } // may be none
    void CheckSoundCount(size_t sets);                                      // warns if there are fewer than slots

private:
    void HandleEmpty() { PlaySound(emptySound); }
    void HandleReload(Weapon& sender, const WeaponReloadEventArgs& args);
    void HandleReloadCancel(Weapon&) { CancelReloadSound(); }

    Engine::Ref<Engine::SoundSource> audioSource_;
    TimeWatch reloadWatch_; // runs as long as the reload sound
};

} // namespace Olvex::Framework::Weapons
