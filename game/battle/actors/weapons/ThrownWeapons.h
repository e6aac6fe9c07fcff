// Weapons that are thrown themselves.
#pragma once

#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Game {

// The weapon is hidden from the throw until the next one is in hand.
class DroppableWeapon : public GameWeapon {
public:
    virtual void Dropped() = 0; // called when its holder drops it, as at his death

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
    float fuseFactor = 1;             // the present fuse's place in that range, 0 to 1
    bool shootOnDrop = false;         // a dropped one goes off

    float currentFuseTime() const { return fuseTime.Lerp(fuseFactor); }

    void Apply(const WeaponEntity::WeaponInfo& info, bool isPlayerWeapon) override;
    void Dropped() override;
    void PrepareBullet(Framework::Weapons::Bullet* bullet) override;
};

// The item of a DroppableWeapon. In the hand the weapon is thrown at its target; a dropped one just falls.
class GrenadeWeaponItem : public Framework::Weapons::WeaponItem {
protected:
    void Equip() override;
    void Drop() override;
};

} // namespace Olvex::Game
