// What falls, fades or vanishes by itself.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class MeshRenderer;
class ParticleSystem;
} // namespace Engine

namespace Olvex::Game {

// A thing with a body of its own, which drops off the commander above it when he dies.
class DeadFallObject : public Engine::Component {
public:
    Engine::Ref<Engine::Object> forceDirection; // its forward is that of the push; none: the own object's
    float force = 2;

    void Created() override;
    void Started() override;

private:
    void HandleDie(Framework::EventManager::Sender sender);
    void SetLoose(bool loose);

    std::vector<Engine::Ref<Engine::Collider>> colliders_;
};

// Once it has no parent it fades, sinks and tilts over, until it is destroyed.
class Parachute : public Engine::Component {
public:
    float rotateSpeed = 5;             // degrees a second
    Engine::Ref<Engine::Object> child; // what tilts

    void Created() override;
    void FrameStep() override;

private:
    float rotation_ = 0;
    Framework::TimeWatch fadeWatch_;
    std::vector<Engine::Ref<Engine::MeshRenderer>> renderers_;
};

// A pooled effect makes ever fewer particles, lingers for as long again, and goes back.
class ParticleFadeout : public Framework::DynamicBehaviour {
public:
    float delay = 2; // seconds, as is the next
    float fadeDuration = 2;

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    struct Emitter {
        Engine::Ref<Engine::ParticleSystem> system;
        float fullRate;
    };

    void HandleCached(Framework::EventManager::Sender, const Framework::CacheEventArgs&) { SetStrength(1); }
    void SetStrength(float share);

    std::vector<Emitter> emitters_;
    Framework::TimeWatch age_;
};

// Destroys its object, pooled or not.
class AutoDestroy : public Engine::Component {
public:
    float delay = 1; // seconds since it was switched on

    void Enabled() override { watch_.Begin(delay); }
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
};

// From a second after it was switched on, each contact all but stops its body.
class StopOnCollide : public Engine::Component {
public:
    void Enabled() override { watch_.Begin(1); }
    void ContactBegan(const Engine::Contact& contact) override;

private:
    Framework::TimeWatch watch_;
};

// Gives the bodies of a ragdoll their drag. A bone without a body ends its branch.
class RagdollMass : public Engine::Component {
public:
    void Set() { Set(object()); }
    static void Set(Engine::Object& bone);
};

} // namespace Olvex::Game
