// Guns and launchers that differ from a plain weapon in one thing each.
#pragma once

#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Framework::Weapons {
class WeaponLoopSound;
}

namespace Olvex::Game {

// A minigun: no shot leaves before its WeaponLoopSound has spun up.
class DelayedGameWeapon : public GameWeapon {
public:
    bool isShootDelayed() const override;

protected:
    void GetReferences() override;

private:
    Engine::Ref<Framework::Weapons::WeaponLoopSound> sound_;
};

class ShotgunGameWeapon : public GameWeapon {
public:
    int bulletCount = 8; // pellets for each round

protected:
    void ShootStraightLineBullets(int count, Bullets& shot) override;
    void ShootRaycastBullets(int count, Bullets& shot) override;
    void ShootCurveBullets(int count, Bullets& shot) override;
};

// Three grenades for each round: one at the target, and one to either side of it.
class TitanTriple : public GameWeapon {
protected:
    void ShootCurveBullets(int count, Bullets& shot) override;
    Engine::Vector3 GetCurveTargetSpread(const Engine::Vector2& spread, int bulletIndex) override;
};

// Tells its rockets, which are AutoTargetBullets, how fast to turn.
class RpgWeapon : public GameWeapon {
public:
    Framework::MinMax rotationSpeed{0.1f, 0.7f}; // radians a second: for a far target, and for a near one
    float initialSpeedFactor = 0; // with 0.5 the rockets fly 50% faster, so they must also turn 50% faster

    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;
};

// The spread pitches all rockets the same way, never the opposite one, and turns each well to the left or the right.
class CerberusWeapon : public GameWeapon {
protected:
    Engine::Vector2 GetSpread(const Engine::Vector2& spread) override;
};

// Fires JavelinBullets.
class JavelinWeapon : public GameWeapon {
public:
    float delay = 0.5f; // seconds for which its missiles rise; less with each level of the player's weapon

    void Apply(const WeaponEntity::WeaponInfo& info, bool isPlayerWeapon) override;
    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;
};

} // namespace Olvex::Game
