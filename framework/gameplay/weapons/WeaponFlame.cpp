/*
 * Turns the emission of particles and the linked objects on or off together, skipping emitters
 * that are none.
 */
#include "framework/gameplay/weapons/WeaponFlame.h"

#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/Utility.h"

namespace Olvex::Framework::Weapons {

void WeaponFlame::Switch(bool on) {
    for (const Engine::Ref<Engine::ParticleSystem>& emitter : emitters) {
        if (emitter) emitter->emitting = on;
    }
    Utility::Activate(activers, on);
}

} // namespace Olvex::Framework::Weapons
