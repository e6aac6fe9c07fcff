// Warcards that act on the commanders' weapons.
#pragma once

#include "game/battle/flow/cards/PercentCard.h"
#include "game/database/equipment/WeaponEntity.h"

namespace Olvex::Framework::Dynamics {
class ExplosionParams;
}
namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

// The strength of explosions by cards: that of the first hand grenade, at a level that depends on the side's rank.
WeaponEntity::WeaponInfo GrenadeInfoOf(bool player);

// More ammunition for all weapons.
class AmmoBox : public PercentCard {
public:
    // Adds this share of each slot's initial ammunition to its spare rounds. Does nothing for a dead actor or none.
    static void AddAmmo(Actor* actor, int percent);

protected:
    void DoTheJob(bool player, float power) override;
};

// Takes rounds for the special weapon from the other commander.
class AmmoThief : public PercentCard {
public:
    // Takes this share of each slot's initial ammunition, but at least one round. The rounds are lost if the two
    // weapons have different numbers of slots.
    static void ThiefSpecialAmmo(Actor* source, Actor* destination, int percent);

protected:
    void DoTheJob(bool player, float power) override;
};

// Empties the clip of the other commander's primary weapon.
class EmptyMag : public WarcardEntity {
protected:
    void DoTheJob(bool player, float power) override;
};

// Three explosive rounds for the handgun.
class ExplosivePistol : public WarcardEntity {
public:
    std::string bulletPrefab; // a template
    Engine::Ref<Framework::Dynamics::ExplosionParams> playerParams;
    Engine::Ref<Framework::Dynamics::ExplosionParams> opponentParams;

    static bool isEnabledForOp(); // the opponent has some of the rounds left

protected:
    void DoTheJob(bool player, float power) override;

private:
    static inline Engine::Ref<Framework::Weapons::Weapon> opWeapon_; // the opponent's handgun while it has such rounds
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
