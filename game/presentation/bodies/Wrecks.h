// Removes dead vehicles, aircraft and robots from the battlefield.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Lerp.h"

namespace Engine {
class BoxCollider;
}

namespace Olvex::Game {

// The base of these components. They begin when their object dies, and end with an explosion and the return to the
// pool.
class Wreck : public Framework::DynamicBehaviour {
public:
    Engine::Ref<Engine::Object> explosion;         // a template, or none
    Engine::Ref<Engine::Object> explosionPosition; // by default the position of the object
    Engine::Event<> exploded;                      // also sent if there is no template

    void Created() override;

protected:
    void HookEvents() override;
    virtual void HandleDie(Framework::EventManager::Sender sender) = 0;
    virtual void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) = 0;

    void SpawnExplosion();
    // The object's own position if `point` is none.
    Engine::Vector3 PositionOf(const Engine::Ref<Engine::Object>& point) const;
};

// Makes an aircraft spin down with a trail of smoke, and explode on the ground or on an obstacle. A box collider on its
// object is used only during the fall, instead of the mesh colliders.
class FlyerDestroyBody : public Wreck {
public:
    float delay = 0.05f;                       // seconds from the explosion to the pool
    float smoothing = 1;                       // seconds until fall and spin have reached their full speed
    Engine::Ref<Engine::Object> smock;         // a template for the trail, or none
    Engine::Ref<Engine::Object> smockPosition; // by default the position of the object
    float groundOffset = 0.3f;                 // the height above 0 at which it explodes
    float groundSpeed = -2.5f;                 // metres a second; negative: downwards
    float sideSpeed = 5;                       // metres a second along the x axis, to the side that the aircraft faces
    Engine::Vector3 rotation{60, 180, 20};     // the highest speed of the spin, in degrees a second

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
    Engine::Ref<Engine::Object> smockInstance_; // taken from a pool
    Framework::TimeWatch destroyWatch_;
};

// Stops a vehicle and makes it explode.
class VehicleDestroyBody : public Wreck {
public:
    float delay = 0.1f;            // seconds from the death to the return to the pool
    bool explodeOnDestroy = false; // explode at the end of the delay, not at once

    void FrameStep() override;

protected:
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    Framework::TimeWatch destroyWatch_;
};

} // namespace Olvex::Game
