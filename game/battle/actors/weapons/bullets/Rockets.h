// Rockets, missiles and shells.
#pragma once

#include "framework/gameplay/bullets/AutoTargetBullet.h"

namespace Olvex::Game {

// It homes, and tells the battle that it is coming.
class RpgBullet : public Framework::Weapons::AutoTargetBullet {
public:
    void StartJourney() override;
};

// It homes, and nobody is warned.
class TankBullet : public Framework::Weapons::AutoTargetBullet {};

// It bursts at the height of the ground at the latest, also beside the map.
class KatyushaBullet : public Framework::Weapons::AutoTargetBullet {
public:
    void FrameStep() override;

protected:
    Engine::Object* GetExplosion(Engine::Collider* struck) override;
};

// It climbs for half a second, then homes, and bursts where it comes nearest. Without a target it flies straight.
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
    Framework::TimeWatch checkWatch_;    // from then on
    Engine::Vector3 firstTarget_;
    float distanceToTarget_ = 0; // at the last check
};

// It rises straight up, and then falls straight down onto its target. Without one it flies as it was shot.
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
