// What all sounds of weapons share.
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

// Listens to a weapon and plays on the source of its own object, as loud as the user wants effects.
class WeaponSoundBase : public StaticBehaviour {
public:
    using Clip = Engine::Ref<Engine::SoundClip>;

    Engine::Ref<Weapon> weapon; // none: that of the same object
    Clip emptySound;

    void PlaySound(const Clip& clip); // once, over whatever else plays
    virtual void PlayReloadSound(bool complete) = 0;
    void PlayReloadSoundClip(const Clip& clip);
    void CancelReloadSound(); // silences the source, but only while a reload is heard

    void ValuesEdited() override;

protected:
    void GetReferences() override;
    void HookEvents() override;
    void UnhookEvents() override;

    Engine::SoundSource* audioSource() const { return audioSource_.get(); } // may be none
    void CheckSoundCount(size_t sets);                                      // there should be one for each slot

private:
    void HandleEmpty() { PlaySound(emptySound); }
    void HandleReload(Weapon& sender, const WeaponReloadEventArgs& args);
    void HandleReloadCancel(Weapon&) { CancelReloadSound(); }

    Engine::Ref<Engine::SoundSource> audioSource_;
    TimeWatch reloadWatch_; // for the length of the clip
};

} // namespace Olvex::Framework::Weapons
