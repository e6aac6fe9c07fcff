// A grenade in the air and on the ground.
#pragma once

#include "framework/core/values/IDistance.h"
#include "framework/core/values/Lerp.h"
#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Game {

// It never bursts on contact: its `lifeTime` is its fuse, which burns from the first bounce. So `dieOnCollision` is
// off. It is an IDistance for sensors, which sort grenades by it.
class GrenadeBullet : public Framework::Weapons::Bullet, public Framework::IDistance {
public:
    bool forceTarget = true; // a commander's is led to its target once it has passed the top of its arc

    void StartJourney() override;

    void Enabled() override;
    void FrameStep() override;

protected:
    using Bullet::IsCollisionAccepted;
    bool IsCollisionAccepted(const Engine::Contact& contact) override;
    Engine::Object* GetExplosion(Engine::Collider*) override { return DrawExplosion(); }
    void OnDie(Engine::Collider* struck) override;

private:
    void Land();
    void WatchHeight();
    void BeginSteering();
    void EndSteering();

    bool inFlight_ = false;         // until its first bounce
    Framework::TimeWatch topWatch_; // once it is over, the top of the arc is looked for
    float highest_ = 0;             // so far
    Framework::Lerp3 steeredPosition_;
};

} // namespace Olvex::Game
