// The explosive of a charge that has been set off.
#pragma once

#include "framework/gameplay/bullets/Bullet.h"

namespace Olvex::Game {

// Bursts on whatever it touches, of either side, or when its life time is over: at once if it has none.
class ExplosionBullet : public Framework::Weapons::Bullet {
public:
    void StartJourney() override;

protected:
    using Bullet::IsCollisionAccepted;
    bool IsCollisionAccepted(const Engine::Contact&) override { return true; }
    Engine::Object* GetExplosion(Engine::Collider*) override { return DrawExplosion(); }
};

} // namespace Olvex::Game
