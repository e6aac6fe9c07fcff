// The sounds of a weapon whose shots are heard one by one.
#pragma once

#include <vector>

#include "framework/gameplay/weapons/sounds/WeaponSoundBase.h"

namespace Olvex::Framework::Weapons {

struct WeaponShootEventArgs;

class WeaponSound : public WeaponSoundBase {
public:
    struct SoundData {
        Clip reload;
        Clip completeReload;     // of an empty clip; none: the other one
        std::vector<Clip> fires; // one is drawn for each shot
    };

    std::vector<SoundData> sounds; // for each slot; the last also serves those beyond

    const SoundData* GetSoundData(int index) const; // none when there are none at all
    void PlayFireSound();
    void PlayReloadSound(bool complete) override;

protected:
    void GetReferences() override;
    void HookEvents() override;
    void UnhookEvents() override;

private:
    void HandleShoot(Weapon&, const WeaponShootEventArgs&) { PlayFireSound(); }
};

} // namespace Olvex::Framework::Weapons
