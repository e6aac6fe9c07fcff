/*
 * Shows a flash by activating its object when the weapon shoots. Activation runs Enabled, which
 * starts the timer and draws a scale, and FrameStep deactivates the object again.
 */
#include "framework/gameplay/weapons/effects/MuzzleFlash.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/effects/MuzzleLight.h"

namespace Olvex::Framework::Weapons {

void MuzzleFlash::Created() {
    MuzzleEffect::Created();
    if (gunLight && !Find<MuzzleLight>()) object().Add<MuzzleLight>();
}

void MuzzleFlash::HookEvents() {
    MuzzleEffect::HookEvents();
    if (weapon) weapon->shoot.Add(this, &MuzzleFlash::HandleShoot);
}

void MuzzleFlash::Enabled() {
    if (!continues) {
        lifeTimeWatch_.Begin(lifeTime, ignoreTimeScale);
        const Engine::Random::ForShow chance;
        place().setLocalScale(Engine::Vector3::One * Engine::Random::Range(minScale, maxScale));
    }
    MuzzleEffect::Enabled();
}

void MuzzleFlash::FrameStep() {
    // A continuous flash ignores the timer; it goes out when firing ends or if there is no weapon.
    if (continues ? !weapon || !weapon->isFiring() : lifeTimeWatch_.isOver()) Show(false);
}

} // namespace Olvex::Framework::Weapons
