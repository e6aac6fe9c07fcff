// The sounds of a weapon that plays one sound for each shot.
#pragma once

#include <vector>

#include "framework/gameplay/weapons/sounds/WeaponSoundBase.h"

namespace Olvex::Framework::Weapons {

struct WeaponShootEventArgs;

class WeaponSound : public WeaponSoundBase {
public:
    struct SoundData {
        Clip reload;
        Clip completeReload;     // for an empty clip; if none, `reload`
        std::vector<Clip> fires; // each shot plays one of them at random
    };

    std::vector<SoundData> sounds; // one for each slot; further slots use the last one

    const SoundData* GetSoundData(int index) const; // none if `sounds` is empty
    void PlayFireSound();
    void PlayReloadSound(bool complete) override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    void HandleShoot(Weapon&, const WeaponShootEventArgs&) { PlayFireSound(); }
};

} // namespace Olvex::Framework::Weapons
