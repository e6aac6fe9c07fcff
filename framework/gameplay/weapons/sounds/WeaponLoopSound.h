// The sounds of a weapon that spins up, roars and runs down.
#pragma once

#include <vector>

#include "framework/gameplay/weapons/sounds/WeaponSoundBase.h"

namespace Olvex::Framework::Weapons {

class WeaponLoopSound : public WeaponSoundBase {
public:
    struct SoundData {
        Clip start;
        Clip loop; // from the end of the start, for as long as it fires
        Clip stop;
        Clip reload;
        Clip completeReload; // of an empty clip; none: the other one
    };

    std::vector<SoundData> sounds; // for each slot; those beyond are silent

    bool isDelay() const { return startWatch_.isEnabledButNotOver(); } // it spins up: a weapon may wait for that
    void PlayReloadSound(bool complete) override;

    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;
    void UnhookEvents() override;

private:
    const SoundData& selected() const;
    void HandleFireStarted(Weapon& sender);
    void HandleFireStopped(Weapon& sender);

    bool isFiring_ = false;
    TimeWatch startWatch_; // enabled until the loop has begun
};

} // namespace Olvex::Framework::Weapons
