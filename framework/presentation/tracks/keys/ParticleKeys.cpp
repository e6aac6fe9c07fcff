/*
 * Carries out the particle keys, which emit a number of particles, emit one with given properties,
 * or switch whole systems on and off.
 */
#include "framework/presentation/tracks/keys/ParticleKeys.h"

#include "engine/math/ByteColor.h"

namespace Olvex::Framework::Sequence {

void Emit::FireEvent() {
    if (!particle) return;
    // Must come before Emit, or the new particles would be removed too.
    if (clearParticles) particle->Clear();
    particle->Emit(count);
}

void EmitSingle::FireEvent() {
    if (!Require(particle != nullptr, "You must set a valid particle emitter for EmitSingle event")) return;
    if (!Require(position != nullptr, "You must set a valid Position for EmitSingle event")) return;
    // Without `useRotation` both the angle and the spin are 0, whatever the key holds. The colour
    // passes through ByteColor, which limits it to byte steps.
    particle->Emit(Engine::Particle{.position = position->place().position(),
                                    .velocity = velocity,
                                    .lifeTime = energy,
                                    .size = size,
                                    .rotation = useRotation ? rotation : 0,
                                    .spin = useRotation ? angularVelocity : 0,
                                    .color = static_cast<Engine::Color>(Engine::ByteColor(color))});
}

void StartStopEmitter::FireEvent() {
    for (const Engine::Ref<Engine::ParticleSystem>& each : particles) {
        // Empty entries are skipped, so one missing system doesn't keep the others from switching.
        if (each) each->emitting = emission;
    }
}

} // namespace Olvex::Framework::Sequence
