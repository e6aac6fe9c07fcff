// The assignments about the player's warcards and weapons.
#pragma once

#include "game/database/goals/assignments/AssignmentEntity.h"

namespace Olvex::Game {

class WarcardEntity;
class WeaponEntity;

// Counts the cards that the player plays.
class ASS_PlayWarcard : public AssignmentEntity {
protected:
    void Listen(bool on) override;
    virtual bool Counts(const WarcardEntity&) const { return true; }

private:
    void OnWarcardExecuted(WarcardEntity& card, bool player);
};

// Counts only the cards of his squad mates.
class Ass_DeployBuddyCard : public ASS_PlayWarcard {
protected:
    bool Counts(const WarcardEntity& card) const override;
};

class ASS_CraftAGoldWarcard : public AssignmentEntity {
protected:
    void Listen(bool on) override;

private:
    void OnWarcardCrafted(WarcardEntity& card);
};

// The progress is the highest level of any sniper rifle or shotgun. Upgrades are noticed at once only while this is the
// current starter.
class ASS_UpgradeSpecialWeapon : public AssignmentEntity {
public:
    void Recheck() override;

protected:
    void Listen(bool on) override;

private:
    void OnEntityUpgraded(int upgradeId);
    void Consider(const WeaponEntity& weapon);
};

} // namespace Olvex::Game
