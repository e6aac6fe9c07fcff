/*
 * Shows the effect when the weapon raises fireStarted and hides it again once a watch, restarted
 * each time the effect is enabled, has run for lifeTime.
 */
#include "framework/gameplay/weapons/effects/MuzzleStart.h"

#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

void MuzzleStart::HookEvents() {
    MuzzleEffect::HookEvents();
    if (weapon) weapon->fireStarted.Add(this, &MuzzleStart::HandleFireStarted);
}

void MuzzleStart::Enabled() {
    lifeTimeWatch_.Begin(lifeTime, weapon && weapon->ignoreTimeScale);
    MuzzleEffect::Enabled();
}

void MuzzleStart::FrameStep() {
    if (lifeTimeWatch_.isOver()) Show(false);
}

} // namespace Olvex::Framework::Weapons
