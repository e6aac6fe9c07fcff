// The sounds of a weapon that spins up, fires continuously and spins down.
#pragma once

#include <vector>

#include "framework/gameplay/weapons/sounds/WeaponSoundBase.h"

namespace Olvex::Framework::Weapons {

class WeaponLoopSound : public WeaponSoundBase {
public:
    struct SoundData {
        Clip start;
        Clip loop; // repeats after `start` for as long as the weapon fires
        Clip stop;
        Clip reload;
        Clip completeReload; // for an empty clip; if none, `reload`
    };

    std::vector<SoundData> sounds; // one for each slot; further slots are silent

    bool isDelay() const { return startWatch_.isEnabledButNotOver(); } // still spinning up; a weapon may wait for that
    void PlayReloadSound(bool complete) override;

    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    const SoundData& selected() const;
    void HandleFireStarted(Weapon& sender);
    void HandleFireStopped(Weapon& sender);

    bool isFiring_ = false;
    TimeWatch startWatch_; // enabled until `loop` starts
};

} // namespace Olvex::Framework::Weapons
