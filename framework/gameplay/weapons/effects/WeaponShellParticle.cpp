/*
 * Subscribes to the weapon's shoot event on creation and emits one particle per shot. Without a
 * weapon it only logs a warning; without a particle system, shots emit nothing.
 */
#include "framework/gameplay/weapons/effects/WeaponShellParticle.h"

#include "engine/base/Log.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

void WeaponShellParticle::Created() {
    particles_ = Find<Engine::ParticleSystem>();
    if (!weapon) return Engine::Log::Warning("unasigned weapon parameter", this);
    weapon->shoot.Add(this, &WeaponShellParticle::HandleShoot);
}

void WeaponShellParticle::HandleShoot(Weapon&, const WeaponShootEventArgs&) {
    if (particles_) particles_->Emit(1);
}

} // namespace Olvex::Framework::Weapons
