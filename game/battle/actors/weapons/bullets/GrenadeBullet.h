// A grenade in the air and on the ground.
#pragma once

#include "framework/core/values/IDistance.h"
#include "framework/core/values/Lerp.h"
#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Game {

// Never bursts on contact: `lifeTime` is its fuse, which burns from the first bounce, so `dieOnCollision` is off.
// Derives from IDistance so that sensors can sort grenades by distance.
class GrenadeBullet : public Framework::Weapons::Bullet, public Framework::IDistance {
public:
    bool forceTarget = true; // a commander's grenade is steered to its target after the top of its arc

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
    Framework::TimeWatch topWatch_; // once this is over, the grenade looks for the top of its arc
    float highest_ = 0;             // height reached so far
    Framework::Lerp3 steeredPosition_;
};

} // namespace Olvex::Game
