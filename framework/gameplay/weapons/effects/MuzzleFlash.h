// The flash of each shot.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/weapons/effects/MuzzleEffect.h"

namespace Olvex::Framework::Weapons {

struct WeaponShootEventArgs;

// A shot that falls while it is still seen doesn't make it last longer.
class MuzzleFlash : public MuzzleEffect {
public:
    static inline bool gunLight = false; // flashes that are created from now on light the scene

    float lifeTime = 0.2f; // seconds
    float minScale = 0.9f; // drawn for each flash
    float maxScale = 1.1f;
    bool continues = false; // it stays, unscaled, for as long as the weapon fires
    bool ignoreTimeScale = false;

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

protected:
    void HookEvents() override;
    void UnhookEvents() override;

private:
    void HandleShoot(Weapon&, const WeaponShootEventArgs&) { Show(true); }

    TimeWatch lifeTimeWatch_;
};

} // namespace Olvex::Framework::Weapons
