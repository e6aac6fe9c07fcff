// A charge that has been set off.
#pragma once

#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Game {

// It bursts on whatever it touches, of either side, and else when its time is over: at once, if it has none.
class ExplosionBullet : public Framework::Weapons::Bullet {
public:
    void StartJourney() override;

protected:
    using Bullet::IsCollisionAccepted;
    bool IsCollisionAccepted(const Engine::Contact&) override { return true; }
    Engine::Object* GetExplosion(Engine::Collider*) override { return DrawExplosion(); }
};

} // namespace Olvex::Game
