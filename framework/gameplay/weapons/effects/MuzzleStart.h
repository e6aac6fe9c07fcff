// The effect at the moment a weapon starts to fire.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/weapons/effects/MuzzleEffect.h"

namespace Olvex::Framework::Weapons {

class MuzzleStart : public MuzzleEffect {
public:
    float lifeTime = 1; // seconds; ignores the time scale if the weapon does

    void Enabled() override;
    void FrameStep() override;

protected:
    void HookEvents() override;

private:
    void HandleFireStarted(Weapon&) { Show(true); }

    TimeWatch lifeTimeWatch_;
};

} // namespace Olvex::Framework::Weapons
