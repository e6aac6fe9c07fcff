// Components for objects that fall, fade out or disappear on their own.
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

// Separates an object with a rigid body from the commander above it when he dies, so that it falls down.
class DeadFallObject : public Engine::Component {
public:
    // The push goes along this object's z axis; by default the component's own.
    Engine::Ref<Engine::Object> forceDirection;
    float force = 2;

    void Created() override;
    void Started() override;

private:
    void HandleDie(Framework::EventManager::Sender sender);
    void SetLoose(bool loose);

    std::vector<Engine::Ref<Engine::Collider>> colliders_;
};

// Fades out, sinks and tilts over once it has no parent, and is then destroyed.
class Parachute : public Engine::Component {
public:
    float rotateSpeed = 5;             // degrees a second
    Engine::Ref<Engine::Object> child; // the part that tilts

    void Created() override;
    void FrameStep() override;

private:
    float rotation_ = 0;
    Framework::TimeWatch fadeWatch_;
    std::vector<Engine::Ref<Engine::MeshRenderer>> renderers_;
};

// Makes a pooled effect emit fewer and fewer particles, waits as long again, and returns it to its pool.
class ParticleFadeout : public Framework::DynamicBehaviour {
public:
    float delay = 2; // seconds until the fading begins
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

// Destroys its object after a while, even if it belongs to a pool.
class AutoDestroy : public Engine::Component {
public:
    float delay = 1; // seconds after its object was activated

    void Enabled() override { watch_.Begin(delay); }
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
};

// Nearly stops its rigid body at each contact, beginning one second after the object was activated.
class StopOnCollide : public Engine::Component {
public:
    void Enabled() override { watch_.Begin(1); }
    void ContactBegan(const Engine::Contact& contact) override;

private:
    Framework::TimeWatch watch_;
};

// Sets the drag of a ragdoll's rigid bodies. Bones below one without a body are skipped.
class RagdollMass : public Engine::Component {
public:
    void Set() { Set(object()); }
    static void Set(Engine::Object& bone);
};

} // namespace Olvex::Game
