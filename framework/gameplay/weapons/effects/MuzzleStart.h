// The flash with which a weapon begins to fire.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/weapons/effects/MuzzleEffect.h"

namespace Olvex::Framework::Weapons {

class MuzzleStart : public MuzzleEffect {
public:
    float lifeTime = 1; // seconds, on the weapon's clock

    void Enabled() override;
    void FrameStep() override;

protected:
    void HookEvents() override;
    void UnhookEvents() override;

private:
    void HandleFireStarted(Weapon&) { Show(true); }

    TimeWatch lifeTimeWatch_;
};

} // namespace Olvex::Framework::Weapons
