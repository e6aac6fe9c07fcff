// How dead machines leave the battlefield.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Lerp.h"

namespace Engine {
class BoxCollider;
}

namespace Olvex::Game {

// It works from its object's death on, and ends in an explosion and the pool.
class Wreck : public Framework::DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> explosion;         // a template, or none
    Engine::Ref<Engine::Object> explosionPosition; // none: its own place
    Engine::Event<> exploded;                      // also without a template

    void Created() override;

protected:
    void HookEvents() override;
    virtual void HandleDie(Framework::EventManager::Sender sender) = 0;
    virtual void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) = 0;

    void SpawnExplosion();
    Engine::Vector3 PositionOf(const Engine::Ref<Engine::Object>& point) const; // without one, its own
};

// It spins down with a trail of smoke, and bursts on the ground or on what is in its way. A box collider on its object
// is there only for that fall, in the place of its mesh colliders.
class FlyerDestroyBody : public Wreck {
public:
    float delay = 0.05f;                       // seconds from the explosion to the pool
    float smoothing = 1;                       // seconds in which fall and spin gather their speed
    Engine::Ref<Engine::Object> smock;         // the trail's template, or none
    Engine::Ref<Engine::Object> smockPosition; // none: its own place
    float groundOffset = 0.3f;                 // the height in the world below which it bursts
    float groundSpeed = -2.5f;                 // metres a second, upwards
    float sideSpeed = 5;                       // along x, to the side that it faces
    Engine::Vector3 rotation{60, 180, 20};     // degrees a second, at most

    void Created() override;
    void FrameStep() override;
    void ContactBegan(const Engine::Contact& contact) override;

protected:
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void SetWrecked(bool wrecked);
    void BeginFall();
    void SetSmoking(bool smoking);
    void Explode();

    Engine::Ref<Engine::BoxCollider> deadBoxCollider_;
    bool isFalling_ = false;
    Framework::Lerp3 speed_;
    Framework::Lerp3 rotation_;
    Engine::Ref<Engine::Object> smockInstance_; // borrowed from its pool
    Framework::TimeWatch destroyWatch_;
};

// It stops and bursts.
class VehicleDestroyBody : public Wreck {
public:
    float delay = 0.1f;            // seconds from its death to the pool
    bool explodeOnDestroy = false; // at the end of them, not at once

    void FrameStep() override;

protected:
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    Framework::TimeWatch destroyWatch_;
};

} // namespace Olvex::Game
