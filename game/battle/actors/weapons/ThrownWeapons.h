// Weapons that leave the hand themselves.
#pragma once

#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Game {

// It is out of sight from the throw until the next one has been taken.
class DroppableWeapon : public GameWeapon {
public:
    virtual void Dropped() = 0; // by its holder, as when he dies

    void Enabled() override;

protected:
    void OnShoot() override;
    void OnReloadCompleted() override;

    void GoOffInPlace(); // unless the program is ending
};

// A charge, which bursts at once where it is set off or dropped.
class ExplosionWeapon : public DroppableWeapon {
public:
    void Dropped() override { GoOffInPlace(); }
    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;

    void Enabled() override;
};

// Sets the fuse of its grenades.
class GrenadeWeapon : public DroppableWeapon {
public:
    Framework::MinMax fuseTime{3, 5}; // seconds, from the last level to the first
    float fuseFactor = 1;             // where in that range it is
    bool shootOnDrop = false;         // a dropped one goes off

    float currentFuseTime() const { return fuseTime.Lerp(fuseFactor); }

    void Apply(const WeaponEntity::WeaponInfo& info, bool isPlayerWeapon) override;
    void Dropped() override;
    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;
};

// The item of a DroppableWeapon: in the hand it is thrown, out of it it only falls.
class GrenadeWeaponItem : public Framework::Weapons::WeaponItem {
protected:
    void Equip() override;
    void Drop() override;
};

} // namespace Olvex::Game
