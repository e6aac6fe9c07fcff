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
    Framework::MinMax rotationSpeed{0.1f, 0.7f}; // radians a second, from far to near
    float initialSpeedFactor = 0;                // by which its rockets are faster than usual, and so must turn faster

    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;
};

// The weapon's rockets leave at the same pitch, but well to the left or the right.
class CerberusWeapon : public GameWeapon {
protected:
    Engine::Vector2 GetSpread(const Engine::Vector2& spread) override;
};

// Fires JavelinBullets.
class JavelinWeapon : public GameWeapon {
public:
    float delay = 0.5f; // seconds for which its missiles rise; the player's get shorter with each level

    void Apply(const WeaponEntity::WeaponInfo& info, bool isPlayerWeapon) override;
    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;
};

} // namespace Olvex::Game
