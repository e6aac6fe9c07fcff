// Rockets, missiles and shells.
#pragma once

#include "framework/gameplay/bullets/AutoTargetBullet.h"

namespace Olvex::Game {

// Homes in on its target, and tells the battle that it is coming.
class RpgBullet : public Framework::Weapons::AutoTargetBullet {
public:
    void StartJourney() override;
};

// Homes in on its target, and nobody is warned.
class TankBullet : public Framework::Weapons::AutoTargetBullet {};

// Bursts at the height of the ground at the latest, even outside the map.
class KatyushaBullet : public Framework::Weapons::AutoTargetBullet {
public:
    void FrameStep() override;

protected:
    Engine::Object* GetExplosion(Engine::Collider* struck) override;
};

// Climbs for half a second, then homes in and bursts at its nearest point to the target. Without a target it flies
// straight.
class CerberusBullet : public RpgBullet {
public:
    void StartJourney() override;

    void FrameStep() override;

protected:
    Engine::Object* GetExplosion(Engine::Collider*) override { return DrawExplosion(); }

private:
    void Dive();
    void CheckApproach();

    Framework::TimeWatch upTargetWatch_; // while it climbs
    Framework::TimeWatch checkWatch_;    // interval of the checks after that
    Engine::Vector3 firstTarget_;
    float distanceToTarget_ = 0; // at the last check
};

// Rises straight up, and then falls straight down onto its target. Without a target it flies straight.
class JavelinBullet : public Framework::Weapons::StraightLineBullet {
public:
    float delay = 0.5f; // seconds for which it rises

    void StartJourney() override;

    void FrameStep() override;

private:
    Framework::TimeWatch targetWatch_; // while it rises
    Engine::Vector3 firstTarget_;
};

} // namespace Olvex::Game
