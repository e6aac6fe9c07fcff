// The muzzle flash of each shot.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/gameplay/weapons/effects/MuzzleEffect.h"

namespace Olvex::Framework::Weapons {

struct WeaponShootEventArgs;

// Another shot during the flash doesn't make it last longer.
class MuzzleFlash : public MuzzleEffect {
public:
    static inline bool gunLight = false; // whether flashes that are created later light the scene

    float lifeTime = 0.2f; // seconds
    float minScale = 0.9f; // each flash has a random scale between these
    float maxScale = 1.1f;
    bool continues = false; // stay visible as long as the weapon fires; the scale isn't changed
    bool ignoreTimeScale = false;

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

protected:
    void HookEvents() override;

private:
    void HandleShoot(Weapon&, const WeaponShootEventArgs&) { Show(true); }

    TimeWatch lifeTimeWatch_;
};

} // namespace Olvex::Framework::Weapons
