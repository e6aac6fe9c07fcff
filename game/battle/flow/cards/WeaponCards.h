// Warcards that act on the commanders' weapons.
#pragma once

#include "game/battle/flow/cards/PercentCard.h"
#include "game/database/equipment/WeaponEntity.h"

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

// What cards let burst is as strong as the first hand grenade at the level that goes with the side's rank.
WeaponEntity::WeaponInfo GrenadeInfoOf(bool player);

// More ammunition for all weapons.
class AmmoBox : public PercentCard {
public:
    // So much of what each slot had at first goes to its spare. Nothing happens to none, or to the dead.
    static void AddAmmo(Actor* actor, int percent);

protected:
    void DoTheJob(bool player, float power) override;
};

// Takes rounds for the special weapon from the other commander.
class AmmoThief : public PercentCard {
public:
    // So much of what each slot had at first, one round at least. They fit only a weapon with as many slots.
    static void ThiefSpecialAmmo(Actor* source, Actor* destination, int percent);

protected:
    void DoTheJob(bool player, float power) override;
};

// Empties the clip of the other commander's primary weapon.
class EmptyMag : public WarcardEntity {
protected:
    void DoTheJob(bool player, float power) override;
};

// Three explosive rounds for the handgun. Their blasts have the ExplosionParams of the card's object.
class ExplosivePistol : public WarcardEntity {
public:
    std::string bulletPrefab; // a template

    static bool isEnabledForOp(); // the opponent has some left

protected:
    void DoTheJob(bool player, float power) override;

private:
    static inline Engine::Ref<Framework::Weapons::Weapon> opWeapon_; // that got them; none once they are gone
};

// Spares the commander his next reload, and gives his explosive weapon a round right after it has fired.
class ExplosiveTiming : public WarcardEntity {
protected:
    void DoTheJob(bool player, float power) override;

private:
    void HandleFireStopped(Framework::Weapons::Weapon& weapon);
    static Engine::Routine Refill(Engine::Ref<Framework::Weapons::Weapon> weapon);
};

} // namespace Olvex::Game
