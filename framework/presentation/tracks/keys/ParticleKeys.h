// Keys that control particle systems.
#pragma once

#include <vector>

#include "engine/objects/Object.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/presentation/tracks/EventOrientedKey.h"

namespace Olvex::Framework::Sequence {

class Emit : public EventKey {
public:
    Emit(Engine::ParticleSystem* particle, int count, bool clearParticles = false)
        : particle(particle), count(count), clearParticles(clearParticles) {}

    Engine::Ref<Engine::ParticleSystem> particle;
    int count;
    bool clearParticles; // first remove the existing particles

    void FireEvent() override;
};

// Emits one particle with the given properties.
class EmitSingle : public EventKey {
public:
    EmitSingle(Engine::ParticleSystem* particle, Engine::Object* position, float size, float energy,
               const Engine::Color& color)
        : particle(particle), position(position), size(size), energy(energy), color(color) {}

    Engine::Ref<Engine::ParticleSystem> particle;
    Engine::Ref<Engine::Object> position;
    Engine::Vector3 velocity = Engine::Vector3::Up;
    float size;
    float energy; // its lifetime in seconds
    Engine::Color color;
    bool useRotation = false; // use the two values below
    float rotation = 0;
    float angularVelocity = 0; // degrees a second

    void FireEvent() override;
};

class StartStopEmitter : public EventKey {
public:
    explicit StartStopEmitter(std::vector<Engine::Ref<Engine::ParticleSystem>> particles, bool emission = true)
        : particles(std::move(particles)), emission(emission) {}

    std::vector<Engine::Ref<Engine::ParticleSystem>> particles;
    bool emission;

    void FireEvent() override;
};

} // namespace Olvex::Framework::Sequence
