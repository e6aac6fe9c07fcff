// Warcards that decide what is in their side's next score box.
#pragma once

#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/battle/flow/crates/ScoreBoxBonus.h"

namespace Olvex::Game {

template <BonusType Content>
class CrateCard : public WarcardEntity {
protected:
    void DoTheJob(bool player, float) override { ScoreBoxBonus::SetNext(player, Content); }
};

using AmmoCrate = CrateCard<BonusType::Ammo>;
using HealthCrate = CrateCard<BonusType::Health>;
using KevlarCrate = CrateCard<BonusType::Kevlar>;
using BuddyCrate = CrateCard<BonusType::Buddy>;
using TurretCrate = CrateCard<BonusType::Turret>;

// The box hurts a commander who steals it, and gives its owner nothing.
class BoobyTrap : public WarcardEntity {
public:
    Framework::MinMaxInt damagePercent; // of the thief's initial health, from the first rank to the last

    // The share of health that a trap takes from each side. It stays until the next card, even in later battles.
    static inline float damageForPlayer = 0;
    static inline float damageForOpponent = 0;

protected:
    void DoTheJob(bool player, float power) override {
        (player ? damageForOpponent : damageForPlayer) = static_cast<float>(damagePercent.Lerp(power)) * 0.01f;
        ScoreBoxBonus::SetNext(player, BonusType::BoobyTrap);
    }
};

} // namespace Olvex::Game
